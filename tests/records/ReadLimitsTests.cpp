#include "support/GameFixture.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct ReadLimitsTest : testing::Test, GameFixture {
    IReadSettings& limits = services.Resolve<IReadSettings>();
};

TEST_F(ReadLimitsTest, KeepsTheLimitsOfAGameButFollowsThoseOfATank) {
    api->tankLimits = {2, 7, 3};
    api->fishLimit = 10;
    EXPECT_EQ(limits.MaxBredSpecies(), 170);
    api->tankLimits = {9, 9, 9};
    api->fishLimit = 20;
    EXPECT_EQ(limits.MaxTanks(), 7);
    EXPECT_EQ(limits.MaxBredSpecies(), 170);
    EXPECT_EQ(limits.MaxFish(), 20);
}

TEST_F(ReadLimitsTest, NegativeTankLimitsCountAsZero) {
    api->tankLimits = {-1, -2, -3};
    EXPECT_EQ(limits.MaxTanks(), 0);
}

}
