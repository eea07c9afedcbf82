#include "content/Registration.h"
#include "content/devices/BuiltInDevice.h"
#include "modules/changers/WaterChanger.h"

namespace game {

namespace {

struct RecipeRow {
    std::string_view name;
    WaterRecipeKind kind;
};
constexpr RecipeRow Recipes[]{
    {"01", WaterRecipeKind::MatchedWater},
    {"2", WaterRecipeKind::PureWater},
    {"3", WaterRecipeKind::TapWater},
    {"4", WaterRecipeKind::SaltMix},
};

class Service final : public BuiltInDeviceService<WaterChangerModule> {
public:
    using BuiltInDeviceService::BuiltInDeviceService;
    /// Built-in devices are not drawn.
    void SetEnabled(bool) override {}
};

}

void RegisterWaterChangers(ServiceContainer& services) {
    auto& recipes = RegisterTable<WaterRecipeData>(services, Lookup::ByName);
    for (auto& row : Recipes) {
        auto& recipe = recipes.Add<AdditiveDefinition<WaterRecipeData>>(IdentityKind::WaterRecipe, row.name);
        recipe.kind = row.kind;
        recipe.nameKey = recipe.Facts().nameKey;
    }

    constexpr auto kind = WaterChangerKind::Reservoir;
    auto facts = WaterChangerFacts::Of(kind);
    auto& changers = RegisterModule<WaterChangerModule, Service>(services, Lookup::ByName);
    auto& changer = AddDevice<WaterChangerModule>(changers, "01", facts.nameKey);
    changer.kind = kind;
    changer.recipes = recipes.FirstOfEach(facts.recipeKinds, &WaterRecipeData::kind);
}

}
