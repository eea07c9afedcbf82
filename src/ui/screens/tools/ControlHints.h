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

protected:
    void Follow() override;
    void Refresh() override;

private:
    static constexpr std::size_t MaxHints = 10;
    std::array<Ref<ControlHintRow>, MaxHints> rows_;
    Ref<TextLabel> hiddenLife_;   ///< says why the tank looks bare
};

}
