#include "ui/controllers/StageController.h"
#include "api/ITally.h"
#include "state/stages/StatePart.h"
#include "ui/panels/UiManager.h"
#include "ui/picking/GamePickerRequest.h"
#include "ui/picking/StageStatusRequest.h"
#include "ui/switches/ModeSwitch.h"

namespace game {

void StageController::Choose(const Receiver& chosen, const Action& dismissed) {
    auto game = modes_.GetGame();
    if (!game) return;
    if (game->GetKindPart().GetStages().empty()) return dialogs_.ShowWarning(LocalizedText::Create("Stage.NotInThisGame", context_));

    auto pick = [self = Ref(this), chosen](const Ref<Stage>& stage) {
        if (!stage) return self->ReportNoRecord(AllDialogs);
        const bool isInProgress = stage->IsStarted() && !stage->IsFinished();
        auto play = [self, stage, chosen] { self->Play(stage, chosen); };
        if (stage->GetKind() != StageKind::Tank || isInProgress) play();
        else self->ShowStatus(stage, play, play);
    };
    auto goHome = [self = Ref(this), game = WeakRef(game), dismissed] {
        auto running = self->modes_.GetGame();
        if (!running || running != game.Lock()) return;
        self->modes_.Set(UiModes::HomeFor(running.Get()));
        if (dismissed) dismissed();
    };
    auto list = [](IGameState& owner) { return owner.GetKindPart().GetStages(); };
    auto request = New<GamePickerRequest<Stage>>(*game, ScreenId::StagePicker, list, pick, goHome);
    request->marked = game->GetKindPart().CurrentStage().Value();
    context_.Resolve<UiManager>().Open(request);
}

void StageController::ShowStatus(const Ref<Stage>& stage, const Action& goOn, const Action& beganAgain) {
    stage->Complete();
    if (stage->GetKind() != StageKind::Tank) {
        if (goOn) goOn();
        return;
    }
    auto beginAgain = [self = Ref(this), stage, beganAgain] { self->BeginAgain(stage, beganAgain); };
    context_.Resolve<UiManager>().Open(New<StageStatusRequest>(stage, goOn, beginAgain));
}

/// Returns null if the stage's game doesn't run any more.
static StatePart* RunningPart(const ModeSwitch& modes, const Ref<Stage>& stage) {
    auto game = modes.GetGame();
    return game && game->GetKindPart().FindStage(stage->GetKind()) == stage ? &game->GetKindPart() : nullptr;
}

void StageController::Play(const Ref<Stage>& stage, const Receiver& chosen) {
    auto part = RunningPart(modes_, stage);
    if (!part) return;
    const auto former = part->CurrentStage().Value();
    if (!part->SelectStage(stage->GetKind(), false)) return;
    stage->Activate();
    if (former != stage) part->Owner().GetTally().OnSelectionKindChanged();
    if (chosen) chosen(stage);
}

void StageController::BeginAgain(const Ref<Stage>& stage, const Action& done) {
    auto part = RunningPart(modes_, stage);
    if (!part) return;
    stage->Reset();
    if (part->CurrentStage().Value() == stage && part->SelectStage(stage->GetKind(), true)) stage->Activate();   // its tank is a new one
    if (done) done();
}

}
