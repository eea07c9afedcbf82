#include "water/TestVessel.h"
#include "water/treatments/WaterChange.h"
#include <gtest/gtest.h>

namespace game {

using Kind = ParameterKind;

namespace {
struct WaterChangeTest : testing::Test {
    TestVessel vessel{100};
    WaterBody water{vessel, WaterType::Fresh};
    double Nitrate() const { return water.Value(Kind::Nitrate); }
    void SetNitrate(double value) { water.Parameter(Kind::Nitrate).SetValue(value); }
};
}

TEST_F(WaterChangeTest, MixesOldAndNewWater) {
    SetNitrate(10);
    StartWaterChange(water, PureWater, {.litres = 25}, 0, 0, nullptr);
    water.AdvanceBySpan(TimeSpanKind::None);   // a live tick doesn't change the water
    EXPECT_EQ(Nitrate(), 10);
    water.Advance(3600);
    EXPECT_DOUBLE_EQ(Nitrate(), 7.5);
    EXPECT_TRUE(water.Processes().empty());
    EXPECT_DOUBLE_EQ(water.Value(Kind::GeneralHardness),
                     Hardness::FromCalciumMagnesium(water.Value(Kind::Calcium), water.Value(Kind::Magnesium)));

    StartWaterChange(water, TapWater, {.litres = 150}, 0, 0, nullptr);   // limited to the tank's volume
    water.Advance(60);
    EXPECT_DOUBLE_EQ(Nitrate(), 8);
    EXPECT_DOUBLE_EQ(water.Value(Kind::GeneralHardness), 120.32);
    EXPECT_DOUBLE_EQ(water.Value(Kind::Chlorine), 2);
}

TEST_F(WaterChangeTest, ResumesWithinItsPeriod) {
    StartWaterChange(water, PureWater, {.litres = 50}, 24, 12, nullptr);
    for (int hour = 1; hour <= 37; ++hour) {
        SetNitrate(10);
        water.Advance(3600);
        EXPECT_DOUBLE_EQ(Nitrate(), hour == 13 || hour == 37 ? 5 : 10) << hour;
    }
}

TEST_F(WaterChangeTest, SaltMixReachesItsTarget) {
    water.Parameter(Kind::Salinity).SetValue(30);
    WaterPortion portion{.litres = 10, .targetSalinity = 35};
    EXPECT_DOUBLE_EQ(SaltMixWater(water, portion).salinity, 80);
    StartWaterChange(water, SaltMixWater, portion, 0, 0, nullptr);
    water.Advance(60);
    EXPECT_DOUBLE_EQ(water.Value(Kind::Salinity), 35);

    // filling a new tank
    FillWith(water, SaltMixWater(water, {.litres = 100, .targetSalinity = 30.5}));
    const struct {
        Kind kind;
        double value;
    } sea[]{{Kind::Salinity, 30.5}, {Kind::Ph, 8.2}, {Kind::Calcium, 415}, {Kind::Magnesium, 1300}};
    for (auto& row : sea) EXPECT_NEAR(water.Value(row.kind), row.value, 1e-9) << int(row.kind);

    const struct { double litres, target, salinity; } limits[]{{10, 1, 0}, {1, 90, 300}, {0, 35, 35}};
    for (auto& row : limits) EXPECT_EQ(SaltMixWater(water, {row.litres, row.target}).salinity, row.salinity);
}

TEST_F(WaterChangeTest, ChangesNothingWithoutWater) {
    SetNitrate(10);
    constexpr auto NaN = std::numeric_limits<double>::quiet_NaN();
    EXPECT_FALSE(StartWaterChange(water, PureWater, {.litres = 0}, 0, 0, nullptr));
    EXPECT_FALSE(StartWaterChange(water, PureWater, {.litres = NaN}, 0, 0, nullptr));
    EXPECT_FALSE(StartWaterChange(water, PureWater, {.litres = 10}, NaN, 0, nullptr));
    vessel.litres = 0;
    StartWaterChange(water, PureWater, {.litres = 10}, 0, 0, nullptr);
    water.Advance(60);
    EXPECT_EQ(Nitrate(), 10);
}

}
