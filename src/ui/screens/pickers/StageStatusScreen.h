#pragma once
#include "ui/panels/ScreenHead.h"
#include "ui/panels/ScreenPanel.h"
#include "ui/picking/StageStatusRequest.h"
#include "ui/views/StageGoalView.h"

namespace game {

/// What a stage asks for and how far the player has come, with the buttons to play it and to begin it again. Once it is finished, the
/// next one is offered.
class StageStatusScreen final : public ScreenPanel<StageStatusRequest> {
public:
    // Parts of the prefab
    Ref<ScreenHead> head;
    Ref<TextLabel> status;
    Ref<TextLabel> score;
    Ref<StageGoalView> goal;
    Ref<TextLabel> praise;           ///< hidden until the stage is finished
    Ref<TextButton> restartButton;   ///< hidden while there is nothing to begin again
    Ref<TextButton> visitButton;     ///< shown beside the next stage
    Ref<TextButton> playButton;      ///< plays the stage, or the next one

    static void Build(engine::GameObject& object);

    void Refresh() override;

private:
    bool OffersNext() const { return Request().stage->IsFinished() && Request().next; }
    void OnPlay() { Leave(OffersNext() ? Request().playNext : Request().goOn); }
    void OnVisit() { Leave(Request().goOn); }
    void OnRestart();
    /// Closes the screen, then calls the function, which may be empty.
    void Leave(std::function<void()> next);
};

}
