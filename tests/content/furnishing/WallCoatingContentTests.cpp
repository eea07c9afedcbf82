#include "content/ContentFixture.h"
#include "modules/walls/WallCoating.h"
#include "support/FakeTank.h"
#include <gmock/gmock.h>

using namespace game;

namespace {

struct WallCoatingContentTest : testing::Test, ContentFixture {};

TEST_F(WallCoatingContentTest, ListsThreeCoatingsWithRangesOfTheirOwn) {
    auto tank = New<FakeTank>();
    std::vector<std::string> names;
    std::set<float> maxima;
    for (auto& link : Links().List<WallCoatingModule>({.tank = tank.Get()})) {
        auto& coating = *link->GetOrCreate();
        names.push_back(link->GetDisplayName());
        maxima.insert(coating.strengthRange.maximum);
        EXPECT_LE(coating.strengthRange.maximum, 2);
        EXPECT_TRUE(coating.strengthRange.Contains(coating.defaultStrength));
    }
    EXPECT_THAT(names, testing::ElementsAre("Moss", "Rust", "Lime"));
    EXPECT_EQ(maxima.size(), 3);
}

TEST_F(WallCoatingContentTest, ASavedCoatingComesBackInAnotherGame) {
    auto link = Links().Find<WallCoatingData>({IdentityKind::WallCoatingTexture, "2"});
    auto coating = New<WallCoating>(game, WallCoating::Seed::Of(link, 1));
    EXPECT_EQ(coating->strength.Set(coating->GetData().strengthRange.maximum), ValueStatus::Accepted);
    EXPECT_EQ(coating->GetChoice(), (ChoiceValue{1, 1}));
    auto saved = coating->ToSnapshot();
    EXPECT_EQ(saved.identity.GetText(), "WallCoating:1");
    EXPECT_EQ(saved.serviceState, (Bytes{0, 1}));

    ContentFixture other;
    saved.identity = {IdentityKind::WallCoating, "77"};
    auto restored = WallCoating::Restore(other.game, saved);
    EXPECT_EQ(restored->ToSnapshot(), saved);
    EXPECT_EQ(restored->GetData().strengthRange, coating->GetData().strengthRange);
}

}
