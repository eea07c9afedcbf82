#include "ui/controllers/DiveSiteController.h"
#include "api/IGameControls.h"
#include "modules/dives/DiveSiteRef.h"
#include "modules/dives/DiveSiteSet.h"
#include "modules/fish/FishSet.h"
#include "state/stages/StatePart.h"
#include "state/stages/TankStage.h"
#include "text/messages/RecordMessages.h"
#include "ui/controllers/DiveSiteTexts.h"
#include "ui/panels/UiManager.h"
#include "ui/picking/GamePickerRequest.h"
#include "ui/switches/CommandGate.h"
#include "ui/switches/ModeSwitch.h"

namespace game {

DiveSiteController::DiveSiteController(const ControllerParts& parts) : TargetController(parts), camera_(parts.camera) {
    modes_.Observable().SubscribeValue(Bind<&DiveSiteController::OnModeChanged>(this));
}

void DiveSiteController::Create(const Receiver& created, const Action& dismissed) {
    auto game = RequireGame(modes_.GetGame());
    if (!game) return;
    auto buy = [self = Ref(this), owner = WeakRef(game), created](const Ref<DiveSiteRef>& chosen) {
        auto running = owner.Lock();
        if (!running || running != self->modes_.GetGame()) return;
        if (!chosen) return self->ReportNoRecord(AllDialogs);
        auto site = chosen->CreateRecord(running);
        auto result = running->GetDiveSiteSet().Buy(site);
        if (result != DiveSiteModule::AddResults.ok) return self->Report(AllDialogs, result, DiveSiteAddTexts);
        if (created) created(site);
    };
    auto list = [](IGameState& owner) { return owner.Context().Resolve<ModuleLinks>().List<DiveSiteModule>(); };
    using Request = GamePickerRequest<DiveSiteLink, DiveSiteRef>;
    context_.Resolve<UiManager>().Open(New<Request>(*game, ScreenId::DiveSiteStorePicker, list, buy, dismissed));
}

// Found fish

OfferStatus DiveSiteController::TryQueueFoundFish(const FishSeed& fish) {
    if (!modes_.GetGame()) return OfferStatus::NoGame;
    const bool isTaken = UiModes::FindsFish(modes_.Get()) && !found_.Holds(*fish.link) && found_.TryAdd(fish);
    return isTaken ? OfferStatus::Queued : OfferStatus::Refused;
}

void DiveSiteController::KeepFoundFish(const DialogOptions& options, int index) {
    auto game = modes_.GetGame();
    if (!game || index < 0 || index >= found_.Items().Count()) return;
    auto stage = As<TankStage>(game->GetKindPart().FindStage(StageKind::Tank));
    auto tank = stage ? stage->GetTank() : nullptr;
    if (!tank) return ReportKey(options, TankKeys::NoneChosen);

    const auto species = found_.Items()[index].link;
    auto result = tank->GetFish().Buy(New<Fish>(game, found_.Items()[index], tank->Shape()));
    if (result != FishModule::AddResults.ok) return Report(options, result, FishModule::AddTexts);
    found_.RemoveAt(index);
    dialogs_.ShowNotice(options, KeptFishText(species->GetDisplayName(), context_), 2);
}

void DiveSiteController::OnModeChanged(const UiMode& mode) {
    if (!UiModes::FindsFish(mode)) found_.Clear();
    UpdateObserving();
}

void DiveSiteController::OnGameChanged() {
    auto game = modes_.GetGame();
    found_.SetCapacity(game ? game->GetKindPart().Limit() : 0);
    found_.Clear();
    panel.species.Set({});
}

// The diver

void DiveSiteController::RefreshPanel() {
    auto game = modes_.GetGame();
    if (!game || !UiModes::IsDiveMain(modes_.Get())) return;
    auto& scene = context_.Resolve<IGameControls>();
    scene.SetObserving(isObserving_);   // the site may be another one by now
    auto sighting = scene.GetDiveSighting().value_or(DiveSighting{});
    auto species = panel.species.Value();
    if (!species || species->GetIdentity() != sighting.species)
        species = sighting.species.IsValid() ? FindFishLink(*game, sighting.species) : nullptr;
    panel.species.Set(species);
    panel.progress.Set(sighting.progress);
    panel.size.Set(sighting.size);
    panel.isInReach.Set(sighting.isInReach);
    panel.map.Set(scene.GetDiveMap());
}

void DiveSiteController::Observe(ObserveInput input, bool isHeld) {
    observeInputs_[std::size_t(input)] = isHeld;
    UpdateObserving();
}

void DiveSiteController::UpdateObserving() {
    const bool isHeld = observeInputs_[0] || observeInputs_[1];
    const bool isObserving = isHeld && UiModes::FindsFish(modes_.Get());
    if (isObserving == isObserving_) return;
    isObserving_ = isObserving;
    context_.Resolve<IGameControls>().SetObserving(isObserving);
}

CommandStatus DiveSiteController::Step(const DialogOptions& options, const StepCommand& step) {
    return ReportRefusal(options, camera_.dive.Try(step));
}

}
