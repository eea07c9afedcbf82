/*
 * Gives the content narrow access to saving, the pointer, the scene's controls, the tally and the
 * operation queue. The members that need a service resolve it from the container on each call, so
 * they hold no state of the game.
 */
#include "scenes/game/Facades.h"
#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "api/ITally.h"
#include "core/ServiceContainer.h"
#include "engine/input/Input.h"
#include "modules/decorations/DecorationGroup.h"
#include "modules/fish/FishSeed.h"
#include "modules/fish/SpeciesLink.h"

namespace game {

void DefinitionHandlerHostService::Save() const { context_.Resolve<IGameStateService>().Save(SaveUrgency::Forced); }

engine::Vector3 InputQueryService::GetPointerPosition() const { return engine::Input::MousePosition(); }

const ISceneControls& TypedHandlerService::Controls() const { return context_.Resolve<ISceneControls>(); }

void TypedHandlerService::ReportDecorationShown(const TypedValue& model) const {
    if (auto game = context_.Resolve<IGameStateService>().CurrentGameState())
        game->GetTally().OnDecorationShown(FindDecorationLink(*game, model).Get());
}

// The game is checked first because the species is looked up in it. A fish of size 12.5 and
// variant 2 becomes a seed with `values.size` 12.5 and `choice` 2; the seed's other values keep
// their defaults. The controls' own answer is passed on.
OfferStatus TypedHandlerService::SubmitRecordRequest(const FoundFish& fish) const {
    auto game = context_.Resolve<IGameStateService>().CurrentGameState();
    if (!game) return OfferStatus::NoGame;
    auto species = FindFishLink(*game, fish.species);
    if (!species) return OfferStatus::Refused;

    FishSeed seed;
    seed.link = species;
    seed.values.size = fish.size;
    seed.choice = fish.variant;
    return context_.Resolve<ISceneControls>().TryQueueFoundFish(seed);
}

// The setup is moved on to the queue, which creates the operation; enqueuing it is left to the
// caller.
Ref<IQueuedOperation> TypedHandlerService::CreateOperation(OperationSetup setup) const {
    return context_.Resolve<IOperationQueue>().CreateOperation(std::move(setup));
}

}
