#include "text/measures/Seawater.h"
#include <gtest/gtest.h>

namespace game {

TEST(Seawater, SalinityFollowsFromConductivity) {
    for (double salinity : {5, 25, 35})
        for (double temperature : {5, 25})
            EXPECT_NEAR(PracticalSalinity(ConductivityForSalinity(salinity, temperature), temperature), salinity, 0.005);
    EXPECT_EQ(PracticalSalinity(42.914, 15), 35);
    EXPECT_NEAR(ConductivityForSalinity(35, 25), 53.06, 0.05);
}

TEST(Seawater, SalinityIsFoundForAnyGravity) {
    EXPECT_EQ(SalinityFromSpecificGravity(1, 25), 0);
    EXPECT_EQ(SalinityFromSpecificGravity(-INFINITY, 25), 0);
    EXPECT_EQ(SalinityFromSpecificGravity(NAN, 25), 0);
    EXPECT_EQ(SalinityFromSpecificGravity(INFINITY, 25), HighestSalinity);
}

TEST(Seawater, ExtremeInputsGiveFiniteResults) {
    for (double extreme : {-1.0, 0.0, 1e300, double(INFINITY), double(NAN)})
        for (double temperature : {25.0, -300.0, double(INFINITY), double(NAN)}) {
            EXPECT_LE(ConductivityForSalinity(extreme, temperature), 1000);
            EXPECT_TRUE(std::isfinite(PracticalSalinity(extreme, temperature)));
        }
}

}
