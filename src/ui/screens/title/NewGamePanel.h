#pragma once
#include "api/kinds/GameKind.h"
#include "records/naming/NamedItemField.h"
#include "ui/fields/NameFieldEditor.h"
#include "ui/panels/PanelView.h"

namespace game {

/// Where the player names a new game and chooses its kind. Both stay while the title menu is open.
class NewGamePanel final : public PanelView {
public:
    /// A choice with a sign, a title, an explanation and a ring that is filled while it is chosen.
    struct Choice {
        Ref<engine::Button> button;
        Ref<engine::Image> surface;
        Ref<engine::Image> ring, dot;
        Ref<TextLabel> title, hint;
        Ref<engine::TextGraphic> sign;   ///< empty for free play, which is two kinds
    };

    // Parts of the prefab
    Ref<TextLabel> titleLabel, nameLabel, kindLabel, summaryLabel;
    Ref<NameFieldEditor> nameEditor;
    Choice freePlay;
    std::array<Choice, AllGameKinds.size()> kinds;
    Ref<engine::Button> backButton;
    Ref<TextButton> startButton;

    /// Called with what the player has chosen. The owner sets it.
    std::function<void(GameKind kind, const Text& name)> create;

    static Ref<NewGamePanel> AddTo(const Box& screen);
    void SetKind(GameKind kind);
    GameKind GetKind() const { return kind_; }

protected:
    Ref<ViewTransition> CreateTransition() override;
    void OnShown() override;

private:
    void Choose(GameKind kind);
    void OnSimulation() { Choose(GameKind::Simulation); }
    void OnRelaxed() { Choose(GameKind::Relaxed); }
    void OnStaged() { Choose(GameKind::Staged); }
    void OnStart() { create(kind_, name_->Name().GetText()); }

    GameKind kind_ = GameKind::Simulation;
    std::optional<NamedItemField> name_;   ///< empty until the panel is first shown
};

}
