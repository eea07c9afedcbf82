/*
 * Shows the stage being played, with its name, its goal and a button that opens its status.
 * `Build` makes the views once, `Follow` observes the sources for the present game, and `Refresh`
 * fills the views from the current stage.
 */
#include "state/stages/DiveStage.h"
#include "state/stages/StatePart.h"
#include "state/stages/TankStage.h"
#include "tank/ITank.h"
#include "ui/controllers/StageController.h"
#include "ui/screens/inspectors/InspectorHelp.h"
#include "ui/screens/inspectors/Inspectors.h"
#include "ui/views/ModePanel.h"
#include "ui/views/StageGoalView.h"

namespace game {

/// The stage that is played: what it asks for, and how far the player has come.
class StagePanel final : public ModePanel {
public:
    static Ref<ModePanel> Build(const Box& at) {
        auto panel = at.Add<StagePanel>();
        panel->name_ = at.Label(TextLook::Heading);
        // The width leaves a medium margin on both sides of the side panel.
        panel->goal_ = StageGoalView::AddTo(at, {.width = Style::SidePanelWidth - 2 * Style::Medium, .picturesSite = false});
        panel->statusButton_ = ActionButtonView::AddTo(at, ActionButtonLook::Wide);
        return panel;
    }

protected:
    void Follow() override {
        auto game = GetGame();
        // With no game, empty sources take the place of the former ones. The kind part is held
        // weakly, so observing doesn't keep a finished game alive, and it is locked anew on each
        // call.
        Observe(!game ? Sources() : [stages = Ui().stages, part = WeakRef(&game->GetKindPart())](const RowObserver& observe) {
            observe(stages->Changes());
            if (auto living = part.Lock()) observe(living->CurrentStage());
        });
        // Fills the views at once, without waiting for a first change.
        Refresh();
    }
    void Refresh() override {
        auto game = GetGame();
        if (!game) return;
        // Dereferenced unchecked: a game shown here must have a current stage.
        auto& stage = *game->GetKindPart().CurrentStage().Value();
        name_->Show(stage.KindLabel());
        goal_->Show(stage);
        statusButton_->SetEntry({.icon = Icon::Flag,
                                 .caption = LocalizedText::Create("Inspector.StageStatus", Context()),
                                 .title = [this](auto&) { return LocalizedText::Create("Inspector.StageHint", Context()); },
                                 .isAvailable = [](auto&) { return true; },
                                 .invoke = [this] { Ui().stages->ShowCurrent(); }});
    }

private:
    Ref<TextLabel> name_;
    Ref<StageGoalView> goal_;
    Ref<ActionButtonView> statusButton_;
};

Ref<ModePanel> Inspectors::BuildStage(const Box& at) { return StagePanel::Build(at); }

}
