#include "content/ContentFixture.h"
#include "modules/walls/WallActions.h"
#include "modules/walls/WallBackground.h"
#include <gmock/gmock.h>

using namespace game;

namespace {

struct WallBackgroundContentTest : testing::Test, ContentFixture {
    WallBackgroundSeed SeedOf(IdentityKind kind, std::string name, int choice = 0) {
        return WallBackgroundSeed::Of(Links().Find<WallBackgroundData>({kind, name}), choice, MountClass{1});
    }
};

TEST_F(WallBackgroundContentTest, EveryBackgroundHasANameAndComesBackInAnotherGame) {
    ContentFixture other;
    std::string kinds;
    std::set<std::string> names;
    for (auto& link : Links().List<WallBackgroundModule>()) {
        auto wall = New<WallBackground>(game, WallBackgroundSeed::Of(link, 0, MountClass{1}));
        kinds += std::to_string(int(wall->BackgroundKind()));
        names.insert(link->GetDisplayName());
        EXPECT_NE(link->GetDisplayName(), wall->GetData().nameKey);
        auto saved = wall->ToSnapshot();
        EXPECT_EQ(WallBackground::Restore(other.game, saved)->ToSnapshot(), saved);
    }
    EXPECT_EQ(kinds, "0100023300000000");
    EXPECT_EQ(names.size(), 16);
    EXPECT_FALSE(Links().Find<WallBackgroundData>({IdentityKind::WallImage, "2"}));
}

TEST_F(WallBackgroundContentTest, ThePaintedWallTakesAnyColourAndLeavesTheWaterAlone) {
    auto wall = New<WallBackground>(game, SeedOf(IdentityKind::WallColours, "2", 2));
    EXPECT_EQ(wall->GetValues().look, WallLook(ColouredWall{{255, 0, 0, 255}, {255, 255, 255, 255}}));
    EXPECT_EQ(wall->Colours()->second.Set({1, 2, 3, 4}), ValueStatus::Accepted);
    EXPECT_EQ(wall->GetChoice(), (ChoiceValue{0, 1}));
    EXPECT_EQ(wall->GetService().GetWaterEffect(), WaterEffect{});
    EXPECT_FALSE(wall->CoatingSlot().HasCurrent());
}

TEST_F(WallBackgroundContentTest, AModelledWallHasVariantsACoatingAndASurface) {
    auto seed = SeedOf(IdentityKind::WallModel, "7", 2);
    auto wall = New<WallBackground>(game, seed);
    EXPECT_EQ(wall->GetChoice(), (ChoiceValue{2, 4}));
    EXPECT_EQ(wall->CoatingSlot().CurrentRecord()->GetLink()->GetDisplayName(), "Rust");
    EXPECT_EQ(wall->GetService().GetWaterEffect(),
              (WaterEffect{.nitrifyingRoom = 1, .denitrifyingRoom = 1.1, .tannin = 0.5, .algaeRoom = {.hardscape = 1.4}}));

    for (auto kind : AllGameKinds) {
        auto owner = New<GameState>(services, kind);
        EXPECT_EQ(WallBackgroundActions(New<WallBackground>(owner, seed).Get()).CanEditWallCoating(),
                  kind == GameKind::Simulation ? WallAvailability::Available : WallAvailability::Forbidden);
    }
}

}
