/*
 * Gathers the identities of one category from wherever the game keeps them. Each category maps to
 * a list of collectors, which append to one shared vector in turn. The result therefore follows
 * the order of the collectors and can contain the same identity more than once.
 */
#include "state/collections/IdentityCategory.h"
#include "api/IGameApi.h"
#include "modules/fish/FishSet.h"
#include "state/collections/WorkshopTanks.h"
#include "state/stages/StatePart.h"
#include "state/target/StageTarget.h"

namespace game {

namespace {

using Identities = std::vector<TypedValue>;
using Collector = void (*)(IGameState&, Identities&);

void CollectedSpecies(IGameState& game, Identities& found) {
    for (auto& species : game.GetSpeciesSet().Items()) found.push_back(species->GetIdentity());
}

void SpeciesInTanks(IGameState& game, Identities& found) {
    // Adds one entry per fish, so two fish of the same species give its identity twice.
    for (auto& tank : game.GetTankSet().Items())
        for (auto& fish : tank->GetFish().Items()) found.push_back(fish->GetLink()->GetIdentity());
}

void OwnTanks(IGameState& game, Identities& found) {
    // Tanks of other origin in the set are left out.
    for (auto& tank : game.GetTankSet().Items())
        if (IsOwn(tank->GetOrigin())) found.push_back(tank->GetIdentity());
}

void SharedTanks(IGameState& game, Identities& found) {
    for (auto& entry : game.GetWorkshopTanks().Entries()) found.push_back(entry.tank->GetIdentity());
}

void BuiltInTanks(IGameState& game, Identities& found) {
    // These come from the content and not from the records of the game.
    for (auto& stored : game.Context().Resolve<IGameApi>().GetStoredTanks(CatalogueScope::Standard)) found.push_back(stored.identity);
}

void OwnDiveSites(IGameState& game, Identities& found) {
    for (auto& site : game.GetDiveSiteSet().Items()) found.push_back(site->GetIdentity());
}

// The filter is a template argument, so that each variant is a plain function that fits the
// Collector pointer.
template <bool (*IsWanted)(TargetKind)> void StartedStages(IGameState& game, Identities& found) {
    for (auto& stage : game.GetKindPart().GetStages()) {
        if (!stage->IsStarted()) continue;
        // A started stage without a target adds nothing.
        if (auto target = TargetOf(*stage); target && IsWanted(target->Kind())) found.push_back(target->Identity());
    }
}

std::vector<Collector> CollectorsOf(IdentityCategory category) {
    switch (category) {
        case IdentityCategory::CollectedSpecies: return {CollectedSpecies};
        case IdentityCategory::SpeciesInTanks: return {SpeciesInTanks};
        // A species that is both collected and in a tank appears in both parts of the result.
        case IdentityCategory::Species: return {CollectedSpecies, SpeciesInTanks};
        case IdentityCategory::OwnTanks: return {OwnTanks, StartedStages<IsTank>};
        case IdentityCategory::SharedTanks: return {SharedTanks};
        case IdentityCategory::BuiltInTanks: return {BuiltInTanks};
        case IdentityCategory::Tanks: return {OwnTanks, SharedTanks, BuiltInTanks, StartedStages<IsTank>};
        case IdentityCategory::DiveSites: return {OwnDiveSites, StartedStages<IsDiveSite>};
        // An unknown category has no collectors and gives an empty result.
        default: return {};
    }
}

}

std::vector<TypedValue> CollectIdentities(IGameState& game, IdentityCategory category) {
    Identities found;
    for (auto collect : CollectorsOf(category)) collect(game, found);
    return found;
}

}
