#include "modules/dives/DiveSiteCodes.h"
#include "support/TextContext.h"
#include <gtest/gtest.h>

using namespace game;

TEST(DiveSiteCodes, ASitePassesOnlyTheFilterOfItsWater) {
    EXPECT_TRUE(DiveSiteCodes::IsAllowed(DiveSiteCode::Stream, ItemKind::FreshWater));
    EXPECT_FALSE(DiveSiteCodes::IsAllowed(DiveSiteCode::Reef, ItemKind::FreshWater));
    EXPECT_TRUE(DiveSiteCodes::IsAllowed(DiveSiteCode::Reef, ItemKind::SaltWater));
    EXPECT_FALSE(DiveSiteCodes::IsAllowed(DiveSiteCode(200), ItemKind::SaltWater));

    TextContext services;
    EXPECT_EQ(DiveSiteCodes::CodeName(DiveSiteCode::KelpForest), "KelpForest");
    EXPECT_EQ(DiveSiteCodes::CodeText(DiveSiteCode::KelpForest, services)->GetString(), "Kelp forest");
}
