#include "ui/controllers/DiveSiteController.h"
#include "api/IGameControls.h"
#include "modules/dives/DiveSiteRef.h"
#include "modules/dives/DiveSiteSet.h"
#include "state/stages/StatePart.h"
#include "ui/panels/UiManager.h"
#include "ui/picking/GamePickerRequest.h"
#include "ui/switches/CommandGate.h"
#include "ui/switches/ModeSwitch.h"

namespace game {

DiveSiteController::DiveSiteController(ServiceContainer& context, Dialogs& dialogs, ModeSwitch& modes, ViewSwitches& switches,
                                       CameraCommands& camera)
    : TargetController(context, dialogs, modes, switches), camera_(camera) {
    modes.Observable().SubscribeValue(Bind<&DiveSiteController::OnModeChanged>(this));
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
        if (result != DiveSiteModule::AddResults.ok) return self->Report(AllDialogs, result);
        if (created) created(site);
    };
    auto list = [](IGameState& owner) { return owner.Context().Resolve<ModuleLinks>().List<DiveSiteModule>(); };
    using Request = GamePickerRequest<DiveSiteLink, DiveSiteRef>;
    context_.Resolve<UiManager>().Open(New<Request>(*game, ScreenId::DiveSiteStorePicker, list, buy, dismissed));
}

// Found fish

OfferStatus DiveSiteController::TryQueueFoundFish(const FishSeed& fish) {
    if (!modes_.GetGame()) return OfferStatus::NoGame;
    return UiModes::FindsFish(modes_.Get()) && found_.TryAdd(fish) ? OfferStatus::Queued : OfferStatus::Refused;
}

void DiveSiteController::OnModeChanged(const UiMode& mode) {
    if (!UiModes::FindsFish(mode)) found_.Clear();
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
    auto sighting = scene.GetDiveSighting().value_or(DiveSighting{});
    auto species = panel.species.Value();
    if (!species || species->GetIdentity() != sighting.species)
        species = sighting.species.IsValid() ? FindFishLink(*game, sighting.species) : nullptr;
    panel.species.Set(species);
    panel.progress.Set(sighting.progress);
    panel.size.Set(sighting.size);
    panel.place.Set(scene.GetDiverPlace());
}

CommandStatus DiveSiteController::Step(const DialogOptions& options, const StepCommand& step) {
    return ReportRefusal(options, camera_.dive.Try(step));
}

}
