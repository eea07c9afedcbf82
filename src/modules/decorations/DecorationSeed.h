#pragma once
#include "modules/decorations/DecorationCoating.h"
#include "modules/decorations/DecorationModule.h"

namespace game {

class VesselSize;

/// A model from the catalogue, or a DecorationGroup.
using DecorationLink = ModuleLink<DecorationData>;

/// The input for creating a decoration.
struct DecorationSeed final : RecordSeed<DecorationModule>, IKeyedTable {
    DecorationSeed() = default;
    DecorationSeed(RecordSeed seed) : RecordSeed(std::move(seed)) {}
    /// Returns the seed of a new decoration for this tank: the initial size and the default coating.
    static DecorationSeed Of(const Ref<DecorationLink>& link, int choice, const VesselSize& vessel);

    bool Test(ItemKind kind) const override { return link->Test(kind); }
    Verdict TestWith(ItemCondition condition, const Shared* argument) const override;

    DecorationCoating::Seed coating;         ///< without a link for no coating
    std::vector<ParameterKind> unmetNeeds;   ///< the parameters that recently caused stress
};

}
