#include "content/ContentFixture.h"
#include "modules/changers/WaterChanger.h"
#include "support/FakeTank.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

struct WaterChangerContentTest : testing::Test, ContentFixture {
    FakeTank tank;
    Ref<WaterChanger> changer =
        New<WaterChanger>(game, WaterChanger::Seed::Of(Links().List<WaterChangerModule>().at(0), 2, tank.shape), tank.shape);
};

TEST_F(WaterChangerContentTest, RecipesAreFilteredByTheirKind) {
    EXPECT_EQ(changer->GetLink()->GetDisplayName(), "Water changer");
    EXPECT_TRUE(changer->GetLink()->Test(ItemKind::WaterChanger));
    EXPECT_EQ(changer->GetChoice(), (ChoiceValue{2, 3}));
    auto passing = [&](ItemKind tested) {
        std::vector<std::string> names;
        for (auto& recipe : changer->GetItemChoices())
            if (recipe->Test(tested)) names.push_back(recipe->GetDisplayName());
        return names;
    };
    EXPECT_THAT(passing(ItemKind::FreshWater), ElementsAre("Matched water", "Tap water"));
    EXPECT_THAT(passing(ItemKind::SaltWater), ElementsAre("Matched water", "RO water", "Sea water"));
    EXPECT_THAT(passing(ItemKind::PreparedWater), ElementsAre("Matched water", "RO water", "Sea water"));
    EXPECT_THAT(passing(ItemKind::TapWater), ElementsAre("Tap water"));
}

TEST_F(WaterChangerContentTest, FormerNamesComeBack) {
    auto saved = changer->ToSnapshot();
    saved.source = {IdentityKind::WaterChangerModel, "1"};
    saved.plans.emplace_back().recipe = {IdentityKind::WaterRecipe, "1"};
    auto loaded = WaterChanger::Restore(game, saved, tank.shape);
    EXPECT_EQ(loaded->Items()[0]->Kind(), WaterRecipeKind::MatchedWater);
    EXPECT_EQ(loaded->ToSnapshot().source.GetKey(), "01");
    EXPECT_EQ(loaded->ToSnapshot().plans[0].recipe.GetKey(), "01");
}

}
