#include "ui/controllers/StageController.h"
#include "api/IGameControls.h"
#include "api/ITally.h"
#include "engine/scene/World.h"
#include "modules/decorations/DecorationSet.h"
#include "state/stages/DiveStage.h"
#include "state/stages/StatePart.h"
#include "state/stages/TankStage.h"
#include "state/target/StageTarget.h"
#include "tank/ITank.h"
#include "text/messages/Message.h"
#include "ui/panels/UiManager.h"
#include "ui/picking/GamePickerRequest.h"
#include "ui/picking/StageStatusRequest.h"
#include "ui/switches/ModeSwitch.h"

namespace game {

static constexpr Message<std::int32_t, std::int32_t> ThingsScannedText{"Stage.ThingsScanned"};

/// Whether the player has got anywhere in the stage.
static bool IsTouched(Stage& stage) {
    if (stage.IsFinished()) return true;
    if (auto inTank = dynamic_cast<TankStage*>(&stage)) return inTank->Progress().Value() > 0;
    auto dive = dynamic_cast<DiveStage*>(&stage);
    return dive && (!dive->Goal().Observed().empty() || dive->Goal().Scans().Count() > 0);
}

/// Returns null if all others are finished.
static Ref<Stage> FirstUnfinished(StatePart& part, const Ref<Stage>& except = {}) {
    for (auto& stage : part.GetStages())
        if (stage != except && !stage->IsFinished() && stage->CanEnter()) return stage;
    return {};
}

void StageController::Choose(const Receiver& chosen, const Action& dismissed) {
    auto game = modes_.GetGame();
    if (!game) return;
    if (game->GetKindPart().GetStages().empty()) return dialogs_.ShowWarning(LocalizedText::Create("Stage.NotInThisGame", context_));

    auto pick = [self = Ref(this), chosen](const Ref<Stage>& stage) {
        if (!stage) return self->ReportNoRecord(AllDialogs);
        auto play = [self, stage, chosen] { self->Play(stage, chosen); };
        if (stage->IsStarted() && !stage->IsFinished() && IsTouched(*stage)) play();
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
    if (auto inTank = As<TankStage>(stage)) inTank->Judge();
    if (stage == watched_.Lock()) standing_.isFinished = stage->IsFinished();   // this screen tells it
    OpenStatus(stage, goOn, beganAgain);
}

void StageController::ShowCurrent() {
    auto game = modes_.GetGame();
    auto stage = game ? game->GetKindPart().CurrentStage().Value() : nullptr;
    if (stage && stage->GetKind() != StageKind::None) ShowStatus(stage, {}, {});
}

void StageController::OpenStatus(const Ref<Stage>& stage, const Action& goOn, const Action& beganAgain) {
    auto request = New<StageStatusRequest>(stage, goOn, [self = Ref(this), stage, beganAgain] { self->BeginAgain(stage, beganAgain); });
    request->isUntouched = !IsTouched(*stage);
    request->isBeginning = isBeginning_ && isNew_ && !goOn;
    if (auto game = stage->Owner(); stage->IsFinished()) request->next = FirstUnfinished(game->GetKindPart(), stage);
    request->playNext = [self = Ref(this), next = request->next] { self->Play(next, {}); };
    context_.Resolve<UiManager>().Open(request);
    explained_ = stage;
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
    const bool isNew = !stage->IsStarted();
    if (!part->SelectStage(stage->GetKind(), false)) return;
    stage->Activate();
    isBeginning_ = true;
    isNew_ = isNew;
    if (former != stage) part->Owner().GetTally().OnSelectionKindChanged();
    if (chosen) chosen(stage);
}

void StageController::BeginAgain(const Ref<Stage>& stage, const Action& done) {
    auto part = RunningPart(modes_, stage);
    if (!part) return;
    stage->Reset();
    if (part->CurrentStage().Value() == stage && part->SelectStage(stage->GetKind(), true)) {
        stage->Activate();   // its tank is a new one
        isBeginning_ = true;
    }
    if (done) done();
}

void StageController::Resume() {
    auto game = modes_.GetGame();
    if (!game) return;
    if (game->GetTarget().Kind() != TargetKind::None) {
        isBeginning_ = true;
        isNew_ = false;
        return game->ConfirmTarget();
    }
    auto& part = game->GetKindPart();
    auto stage = part.CurrentStage().Value();
    if (stage->GetKind() == StageKind::None) stage = FirstUnfinished(part);
    if (stage) Play(stage, {});
}

// While a stage is played

/// Returns a hash of where the tank's decorations stand.
static std::size_t LayoutOf(const ITank& tank) {
    std::size_t hash = 1;
    for (auto& decoration : tank.GetDecorations().Items()) {
        const auto state = decoration->GetService().ExportState();
        hash = hash * 31 + std::hash<std::string_view>()({reinterpret_cast<const char*>(state.data()), state.size()});
    }
    return hash;
}

void StageController::Judge(TankStage& stage) {
    constexpr double Interval = 1;
    const double now = engine::World::Current().clock.unscaledTime;
    if (now < nextLook_ || stage.IsFinished() || !stage.GetTank()) return;
    nextLook_ = now + Interval;
    const auto layout = LayoutOf(*stage.GetTank());
    const bool isMoving = layout != layout_;
    layout_ = layout;
    if (!isMoving && layout != judgedLayout_ && stage.Judge()) judgedLayout_ = layout;
}

StageController::Standing StageController::StandingOf(Stage& stage) const {
    Standing standing{.isFinished = stage.IsFinished()};
    if (auto inTank = dynamic_cast<TankStage*>(&stage)) {
        standing.layout = layout_;
        standing.score = inTank->Progress().Value();
    } else if (auto dive = dynamic_cast<DiveStage*>(&stage)) {
        standing.observed = dive->Goal().Observed().size();
        standing.scanned = dive->Goal().Scans().Count();
        standing.toScan = dive->Goal().Scans().total;
    }
    return standing;
}

void StageController::Begin(Stage& stage) {
    auto game = stage.Owner();
    if (context_.Resolve<UiManager>().OpenScreenCount() > 0 || TargetOf(stage) != game->GetTarget()) return;
    if (explained_.Peek() != &stage && !IsTouched(stage)) return ShowCurrent();
    // The scene loads from the next frame on, and wouldn't hear of the editor until then.
    const bool hasScene = context_.Resolve<IGameControls>().CheckPause(false) == SwitchCheck::Allowed;
    if (!hasScene) return;
    isBeginning_ = false;
    if (!UiModes::Is<ModeRole::Home>(modes_.Get())) return;
    if (stage.GetKind() != StageKind::Tank) modes_.TrySet(UiModes::MainFor(game.Get()).value_or(modes_.Get()));
    else if (!stage.IsFinished()) modes_.TrySet(UiModes::EditorFor(ModeRole::Decorations, game.Get()));
}

void StageController::Watch() {
    constexpr float NoticeTime = 3;
    auto game = modes_.GetGame();
    auto stage = game ? game->GetKindPart().CurrentStage().Value() : nullptr;
    if (!stage || stage->GetKind() == StageKind::None) return;
    if (isBeginning_) Begin(*stage);
    const bool isOther = stage != watched_.Lock();
    if (isOther) {
        watched_ = stage;
        judgedLayout_ = 0;
    }
    if (auto inTank = As<TankStage>(stage)) Judge(*inTank);
    const auto standing = StandingOf(*stage);
    if (standing == standing_) return;
    const bool hasFinished = !isOther && standing.isFinished && !standing_.isFinished;
    const bool hasScanned = !isOther && standing.scanned > standing_.scanned;
    standing_ = standing;
    changes_.Raise();
    if (hasFinished) OpenStatus(stage, {}, {});
    else if (hasScanned) dialogs_.ShowNotice(AllDialogs, ThingsScannedText(standing.scanned, standing.toScan, context_), NoticeTime);
}

}
