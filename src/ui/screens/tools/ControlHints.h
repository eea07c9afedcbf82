#pragma once
#include "ui/input/ControlHintRow.h"
#include "ui/views/ModePanel.h"

namespace game {

/// Tells what the mouse and the keys do now. Empty for modes without hints.
std::vector<ControlHint> FindControlHints(const UiService& ui);

/// Shows them, one below the other.
class ControlHintPanel final : public ModePanel {
public:
    static Ref<ModePanel> Build(const Box& at);

    void Update() override;

protected:
    void Follow() override;
    void Refresh() override;

private:
    /// Whether the selected decoration can be turned.
    bool CanTurn() const;

    static constexpr std::size_t MaxHints = 11;
    Ref<engine::Image> shade_;
    std::array<Ref<ControlHintRow>, MaxHints> rows_;
    Ref<TextLabel> hiddenLife_;   ///< says why the tank looks bare
    // When the hints were shown
    bool couldTurn_ = false;
    bool hadOtherPlaces_ = false;
};

}
