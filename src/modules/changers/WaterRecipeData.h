#pragma once
#include "base/Ranges.h"
#include "records/catalogue/CatalogueData.h"
#include "records/catalogue/ModuleLink.h"
#include "water/treatments/NewWater.h"

namespace game {

/// The kinds of new water. The numbers are fixed, the names are stored.
enum class WaterRecipeKind : std::int32_t { TapWater, PureWater, MatchedWater, SaltMix };

/// A number that the player sets for a recipe, such as the salinity that a salt mix aims at.
struct RecipeParameter {
    FloatRange range;
    float initial = 0;
};

/// The facts of one kind of new water.
struct WaterRecipeFacts {
    WaterRecipeKind kind{};
    WaterRecipe recipe = nullptr;
    std::string_view nameKey{}, summaryKey{}, descriptionKey{};
    std::span<const ItemKind> passes{};   ///< the filters under which it is listed
    std::span<const RecipeParameter> parameters{};

    /// An unknown kind has no recipe, no texts and no parameters.
    static WaterRecipeFacts Of(WaterRecipeKind kind);
    /// Returns the input of `recipe`, or nothing if the kind is unknown or a parameter's value is missing.
    std::optional<WaterPortion> PortionOf(double litres, std::span<const float> values) const;
};

inline bool IsKnown(WaterRecipeKind kind) { return WaterRecipeFacts::Of(kind).recipe != nullptr; }

/// The catalogue entry of the water that a plan fills in.
struct WaterRecipeData : CatalogueData {
    /// Returns true for the types of water that the recipe suits, and for where its water comes from.
    bool Test(ItemKind tested) const override;
    WaterRecipeFacts Facts() const { return WaterRecipeFacts::Of(kind); }

    WaterRecipeKind kind = WaterRecipeKind::TapWater;
};

using WaterRecipeLink = ModuleLink<WaterRecipeData>;

}
