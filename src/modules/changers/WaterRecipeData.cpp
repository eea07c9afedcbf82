/*
 * Holds the fixed table of water recipes and answers questions from it. Of finds a kind's row,
 * PortionOf turns the player's input into the argument for that row's recipe, and Test matches a
 * catalogue entry against the row's filters. An unknown kind yields a row without a recipe, and
 * that null pointer is what IsKnown and PortionOf go by.
 */
#include "modules/changers/WaterRecipeData.h"
#include "text/keys/WaterKeys.h"
#include "water/parameters/ParameterFacts.h"

namespace game {

namespace {
constexpr ItemKind TapForFresh[]{ItemKind::TapWater, ItemKind::FreshWater};
constexpr ItemKind PreparedForSalt[]{ItemKind::PreparedWater, ItemKind::SaltWater};
constexpr ItemKind PreparedForBoth[]{ItemKind::PreparedWater, ItemKind::SaltWater, ItemKind::FreshWater};

constexpr auto SeaSalinity = FactsOf(ParameterKind::Salinity).preferred.salt;
// The limits follow the preferred salt range of the salinity facts, so a change there moves this
// range too. The initial value is a separate number and has to stay within it.
constexpr RecipeParameter TargetSalinity[]{{.range = {float(SeaSalinity.minimum), float(SeaSalinity.maximum)}, .initial = 30}};

// clang-format off
constexpr WaterRecipeFacts Recipes[]{
    {.kind = WaterRecipeKind::TapWater, .recipe = TapWater,
     .nameKey = WaterKeys::TapWater, .summaryKey = WaterKeys::TapWaterSummary, .descriptionKey = WaterKeys::TapWaterDescription,
     .passes = TapForFresh},
    {.kind = WaterRecipeKind::PureWater, .recipe = PureWater,
     .nameKey = WaterKeys::PureWater, .summaryKey = WaterKeys::PureWaterSummary, .descriptionKey = WaterKeys::PureWaterDescription,
     .passes = PreparedForSalt},
    {.kind = WaterRecipeKind::MatchedWater, .recipe = TargetMatchedWater,
     .nameKey = WaterKeys::MatchedWater, .summaryKey = WaterKeys::MatchedWaterSummary, .descriptionKey = WaterKeys::MatchedWaterDescription,
     .passes = PreparedForBoth},
    {.kind = WaterRecipeKind::SaltMix, .recipe = SaltMixWater,
     .nameKey = WaterKeys::SaltMix, .summaryKey = WaterKeys::SaltMixSummary, .descriptionKey = WaterKeys::SaltMixDescription,
     .passes = PreparedForSalt, .parameters = TargetSalinity},
};
// clang-format on
}

// Returns a copy of the row. Its spans point to constant arrays with static storage, so they stay
// valid after the copy is made.
WaterRecipeFacts WaterRecipeFacts::Of(WaterRecipeKind kind) {
    for (auto& facts : Recipes)
        if (facts.kind == kind) return facts;
    return {.kind = kind};
}

std::optional<WaterPortion> WaterRecipeFacts::PortionOf(double litres, std::span<const float> values) const {
    // Surplus values are ignored, but a missing one gives no portion: a salt mix with an empty
    // span returns nothing, while tap water accepts it.
    if (!recipe || values.size() < parameters.size()) return std::nullopt;
    // With the value 35, a salt mix aims at a salinity of 35; a recipe without parameters gets 0.
    // The value is not clamped to the parameter's range here.
    return WaterPortion{.litres = litres, .targetSalinity = parameters.empty() ? 0 : values[0]};
}

bool WaterRecipeData::Test(ItemKind tested) const {
    auto passes = Facts().passes;
    // An unknown kind has an empty list and so matches no filter.
    return std::find(passes.begin(), passes.end(), tested) != passes.end();
}

}
