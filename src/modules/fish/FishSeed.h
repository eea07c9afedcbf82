#pragma once
#include "modules/fish/FishModule.h"
#include "modules/fish/SpeciesLink.h"
#include "records/RecordSeed.h"

namespace game {

/// The input for creating a fish. That of a new fish is `FishSeed::Of(species, choice, vessel)`.
struct FishSeed final : RecordSeed<FishModule>, IKeyedTable {
    FishSeed() = default;
    FishSeed(RecordSeed seed) : RecordSeed(std::move(seed)) {}

    /// Returns the size of the fish that this seed becomes in a tank of this size.
    float ClampedSize(const VesselSize& vessel) const;
    /// Returns the same seed with another game's link to the species. Throws ArgumentError if the species is unknown there.
    FishSeed ForGame(IGameState& game) const;

    bool Test(ItemKind kind) const override { return link->Test(kind); }
    /// Tests the tag itself, and passes all other conditions to the species.
    Verdict TestWith(ItemCondition condition, const Shared* argument) const override;

    std::vector<ParameterKind> unmetNeeds;   ///< the parameters that recently caused stress
};

}
