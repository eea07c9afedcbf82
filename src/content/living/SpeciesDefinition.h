#pragma once
#include "content/BuiltInDefinition.h"
#include "modules/fish/FishData.h"

namespace game {

/// A built-in species of the catalogue.
struct SpeciesDefinition final : BuiltInDefinition<FishData> {
    bool Test(ItemKind kind) const override;
    ChangeStatus CheckCross(const FishData& other) const override;
    /// Draws the crossing's number from the world's random generator.
    Crossing Cross(IGameState& game, const FishData& other) const override;
};

/// Returns true for the species that breed and cross with each other: those whose names start with "1".
bool IsFertile(const TypedValue& species);
/// Returns the number of variants of a built-in species, bred or not.
int VariantCountOf(const TypedValue& species);

/// Returns true for the filters that select bred species.
bool SelectsBredSpecies(ItemKind kind);
/// No built-in fish passes this filter, which the game offers nowhere.
inline constexpr ItemKind UnmatchedFishKind{7};

}
