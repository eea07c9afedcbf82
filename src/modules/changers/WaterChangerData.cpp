/*
 * Holds the fixed facts of each kind of water changer, looked up by kind.
 */
#include "modules/changers/WaterChangerData.h"
#include "text/keys/DeviceKeys.h"

namespace game {

namespace {
constexpr WaterRecipeKind AllRecipes[]{WaterRecipeKind::MatchedWater, WaterRecipeKind::PureWater, WaterRecipeKind::TapWater,
                                       WaterRecipeKind::SaltMix};

// With a share of 1, a tank of 200 litres gives a range of 0 to 200, and a new changer starts with
// 200.
constexpr WaterChangerFacts Reservoir{
    .tankShare = 1,
    .nameKey = DeviceKeys::WaterChanger,
    .summaryKey = DeviceKeys::ChangerSummary,
    .descriptionKey = DeviceKeys::ChangerDescription,
    .recipeKinds = AllRecipes,
};
}

WaterChangerFacts WaterChangerFacts::Of(WaterChangerKind kind) {
    return kind == WaterChangerKind::Reservoir ? Reservoir : WaterChangerFacts{};
}

}
