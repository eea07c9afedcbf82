/*
 * Links the catalogue to the screens' controls, the running game and the operation queue.
 * Selection goes through `TargetTank`, so a record is judged and edited for the tank that is the
 * target at the time of the call. Reports and offers first translate the scene's identities into
 * links of the current game, and stop early when there is no game.
 */
#include "scenes/game/TypedHandlerService.h"
#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "api/ITally.h"
#include "core/ServiceContainer.h"
#include "modules/decorations/DecorationGroup.h"
#include "modules/fish/FishSeed.h"
#include "modules/fish/SpeciesLink.h"
#include "state/target/TargetRef.h"
#include "tank/ITank.h"

namespace game {

const ISceneControls& TypedHandlerService::Controls() const { return context_.Resolve<ISceneControls>(); }

// Returns null instead of throwing when no game runs; both callers pass that null on to the
// controls.
Ref<ITank> TypedHandlerService::TargetTank() const {
    auto game = context_.Resolve<IGameStateService>().CurrentGameState();
    return game ? game->GetTarget().GetTank() : nullptr;
}

bool TypedHandlerService::IsExcluded(SelectableRecord record) const { return Controls().IsExcluded(TargetTank().Get(), record); }

bool TypedHandlerService::TrySelect(SelectableRecord record) const {
    return context_.Resolve<ISceneControls>().TrySelect(TargetTank().Get(), record);
}

void TypedHandlerService::SetScreenListener(const Ref<IScreenEventListener>& listener) const {
    context_.Resolve<ISceneControls>().SetScreenListener(listener);
}

void TypedHandlerService::ReportDecorationShown(const TypedValue& model) const {
    // The lookup needs the game, so it stays inside this check. The tally gets a plain pointer.
    if (auto game = context_.Resolve<IGameStateService>().CurrentGameState())
        game->GetTally().OnDecorationShown(FindDecorationLink(*game, model).Get());
}

OfferStatus TypedHandlerService::SubmitRecordRequest(const FoundFish& fish) const {
    auto game = context_.Resolve<IGameStateService>().CurrentGameState();
    // `NoGame` is kept apart from `Refused`, so that the caller can tell a missing game from a
    // species that the game doesn't know.
    if (!game) return OfferStatus::NoGame;
    auto species = FindFishLink(*game, fish.species);
    if (!species) return OfferStatus::Refused;

    // The size goes into the seed's values and the variant into its choice: a fish of size 8 and
    // variant 1 is offered with exactly these. What the controls answer is returned unchanged.
    FishSeed seed;
    seed.link = species;
    seed.values.size = fish.size;
    seed.choice = fish.variant;
    return context_.Resolve<ISceneControls>().TryQueueFoundFish(seed);
}

Ref<IQueuedOperation> TypedHandlerService::CreateOperation(OperationSetup setup) const {
    return context_.Resolve<IOperationQueue>().CreateOperation(std::move(setup));
}

}
