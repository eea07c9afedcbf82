#include "water/chemistry/WaterChemistry.h"
#include <gtest/gtest.h>

namespace game {

using namespace WaterChemistry;

TEST(WaterChemistry, CarbonateFormulasAreInverses) {
    EXPECT_NEAR(CarbonicPk(0, 25), 6.35110, 1e-5);
    for (double salinity : {0, 35})
        for (double ph : {6.0, 7.4, 8.2}) {
            auto carbonDioxide = Co2FromPhAndAlkalinity(ph, 125, 24, salinity);
            EXPECT_NEAR(PhFromCo2AndAlkalinity(carbonDioxide, 125, 24, salinity), ph, 1e-6);
            EXPECT_NEAR(AlkalinityFromCo2(carbonDioxide, ph, 24, salinity), 125, 1e-4);
        }
    EXPECT_EQ(Co2FromPhAndAlkalinity(7, 0, 25, 0), 0);
    EXPECT_EQ(PhFromCo2AndAlkalinity(0, 100, 25, 0), 14);
}

TEST(WaterChemistry, ResultsAreAlwaysFinite) {
    double extremes[]{0, -1, 1e308, -1e308, INFINITY, NAN, -273.15};
    for (auto a : extremes)
        for (auto b : extremes)
            for (auto c : extremes) {
                EXPECT_TRUE(std::isfinite(AlkalinityFromCo2(a, b, c, 0)));
                EXPECT_TRUE(std::isfinite(Co2FromPhAndAlkalinity(a, b, c, a)));
                EXPECT_TRUE(std::isfinite(PhFromCo2AndAlkalinity(a, b, c, b)));
                EXPECT_TRUE(std::isfinite(OxygenSaturation(a, b)));
                EXPECT_TRUE(std::isfinite(ApproachDelta(60, 7, a, b, c)));
            }
}

TEST(WaterChemistry, BalanceIsReachedWithinHalfAPerCent) {
    auto carbonDioxide = Co2FromPhAndAlkalinity(7.03, 100, 25, 0);
    auto near = BalanceOf(carbonDioxide, 7, 100, 25, 0);
    EXPECT_NEAR(near.ph, 7.03, 1e-6);
    EXPECT_TRUE(near.isReached);
    EXPECT_FALSE(BalanceOf(carbonDioxide, 6.9, 100, 25, 0).isReached);
}

TEST(WaterChemistry, WarmAndSaltyWaterHoldsLessOxygen) {
    // clang-format off
    struct { double temperature, salinity, oxygen; } rows[]{
        {0,    0,    14.62},
        {20,   0,    9.09},
        {25,   35,   6.75},
        {40,   40,   5.22},
        {12.5, 12.5, 9.85},
    };
    // clang-format on
    for (auto& row : rows) EXPECT_NEAR(OxygenSaturation(row.temperature, row.salinity), row.oxygen, 0.03) << row.temperature;
    EXPECT_EQ(OxygenSaturation(-5, 0), OxygenSaturation(0, 0));
    EXPECT_EQ(OxygenSaturation(25, 90), OxygenSaturation(25, 40));
}

TEST(WaterChemistry, ValuesApproachTheirTarget) {
    // clang-format off
    struct { std::uint32_t seconds; double current, target, hours, span, change; } rows[]{
        {3600, 0,  10, 1, 10, 10},
        {1800, 0,  10, 1, 10, 8.75},
        {1800, 10, 0,  1, 10, -8.75},
        {3600, 0,  80, 1, 10, 70},
        {60,   5,  5,  1, 10, 0},
        {60,   0,  10, 1, 0,  0},
        {60,   0,  10, 0, 1,  10},
        {7200, 0,  80, 1, 10, 80},
    };
    // clang-format on
    for (auto& row : rows)
        EXPECT_NEAR(ApproachDelta(row.seconds, row.current, row.target, row.hours, row.span), row.change, 1e-9)
            << row.seconds << ' ' << row.target;

    double inSteps = 0;
    for (int minute = 0; minute < 30; ++minute) inSteps += ApproachDelta(60, inSteps, 10, 1, 10);
    EXPECT_NEAR(inSteps, 8.75, 1e-9);
}

TEST(WaterChemistry, Curves) {
    EXPECT_EQ(Falloff(2, 0.1, 2), 1);
    EXPECT_EQ(Falloff(2, 0.1, 0.1), 0);
    EXPECT_NEAR(Falloff(2, 0.1, 1.05), 0.75, 1e-12);
    EXPECT_NEAR(Falloff(0, 10, 5), 0.75, 1e-12);
    EXPECT_EQ(Falloff(1, 1, 1), 0);
    EXPECT_NEAR(InverseEaseOutCubic(3, 7, EaseOutCubic(3, 7, 0.3)), 0.3, 1e-12);
}

}
