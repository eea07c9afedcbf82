#include "water/TestVessel.h"
#include "water/parameters/ParameterRanges.h"
#include "water/treatments/WaterChange.h"
#include <gtest/gtest.h>
#include <map>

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

TEST_F(WaterChangeTest, MatchedWaterKeepsMineralsAndHardnessInTheirRanges) {
    struct Stocked : WaterBody {
        using WaterBody::WaterBody;
        bool TryGetParameterRanges(Kind kind, DoubleRange& preferred, DoubleRange& tolerated) const override {
            auto found = needs.find(kind);
            if (found == needs.end()) return false;
            preferred = found->second.preferred;
            tolerated = found->second.tolerated;
            return true;
        }
        std::map<Kind, ParameterRanges> needs;
    } tank(vessel, WaterType::Fresh);
    const DoubleRange wide{0, 100}, hardness{118, 138}, none = DoubleRange::None;
    const struct {
        ParameterRanges hardness;
        DoubleRange calcium, magnesium;
        Hardness::Minerals expected;
    } rows[]{
        {{hardness, wide}, wide, wide, {10, 25}},
        {{hardness, wide}, {12, 60}, wide, {12, 25}},                  // the hardness is still in its range
        {{hardness, wide}, {30, 60}, wide, {30, (138 - 75) / 4.12}},   // magnesium makes up for calcium
        {{hardness, wide}, wide, {5, 10}, {(118 - 41.2) / 2.5, 10}},   // and the other way round
        {{hardness, wide}, {30, 60}, {20, 40}, {30, 20}},              // not all three can be met
        {{none, hardness}, {30, 60}, wide, {30, (138 - 75) / 4.12}},   // inhabitants that prefer different things
        {{hardness, wide}, none, none, {10, 25}},
    };
    for (auto& row : rows) {
        SCOPED_TRACE(&row - rows);
        tank.needs = {
            {Kind::GeneralHardness, row.hardness}, {Kind::Calcium, {row.calcium, wide}}, {Kind::Magnesium, {row.magnesium, wide}}};
        auto matched = TargetMatchedWater(tank);
        EXPECT_NEAR(matched.calcium, row.expected.calcium, 1e-9);
        EXPECT_NEAR(matched.magnesium, row.expected.magnesium, 1e-9);
    }

    tank.needs = {{Kind::Ph, {{6, 7}, wide}}, {Kind::Salinity, {{0, 2}, wide}}, {Kind::Ammonia, {{0, 2}, wide}}};
    auto matched = TargetMatchedWater(tank);
    EXPECT_EQ(matched.ph, 6.5);
    EXPECT_EQ(matched.salinity, 1);
    EXPECT_EQ(matched.ammonia, 0);
}

TEST_F(WaterChangeTest, MatchedWaterIsClean) {
    const struct {
        WaterType type;
        double nitrate;
    } rows[]{{WaterType::Fresh, 10}, {WaterType::Salt, 0}};
    for (auto& row : rows) {
        auto matched = TargetMatchedWater(WaterBody(vessel, row.type));
        EXPECT_EQ(matched.nitrate, row.nitrate);
        EXPECT_EQ(matched.nitrite + matched.waste, 0);
    }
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
