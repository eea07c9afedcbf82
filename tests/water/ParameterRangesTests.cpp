/*
 * Checks which ranges, target values and gauge zones a parameter gets. The ranges come from a
 * preset's table unless the water's inhabitants require their own, and for bacteria they follow
 * from the food in the water. InhabitedWater stands in for a populated tank: a test sets its two
 * fields, and the range functions read them back through the overridden method. Tests that leave
 * the fields alone see the values for water without such needs.
 */
#include "water/TestVessel.h"
#include "water/life/BacteriaFood.h"
#include "water/parameters/ParameterRanges.h"
#include <gtest/gtest.h>

namespace game {

namespace {
const auto None = DoubleRange::None;

/// Water whose inhabitants require their own ranges for one parameter.
struct InhabitedWater final : WaterBody {
    explicit InhabitedWater(const TestVessel& vessel, WaterType type = WaterType::Fresh) : WaterBody(vessel, type) {}
    // Answers for the one parameter in needed. For others it returns false and leaves both output
    // ranges untouched, so they hold nothing the caller may use.
    bool TryGetParameterRanges(ParameterKind kind, DoubleRange& preferred, DoubleRange& tolerated) const override {
        if (kind != needed) return false;
        preferred = ranges.preferred;
        tolerated = ranges.tolerated;
        return true;
    }
    // With None, requests for real parameters are declined and the table decides.
    ParameterKind needed = ParameterKind::None;
    ParameterRanges ranges;
};
}

TEST(ParameterRanges, FollowThePreset) {
    using enum ParameterKind;
    using enum WaterPreset;
    TestVessel vessel;
    InhabitedWater water(vessel);
    struct {
        ParameterKind kind;
        WaterPreset preset;
        DoubleRange preferred, tolerated;
    } rows[]{
        {CarbonDioxide, AnyFish, {0.04, 30}, {0.02, 35}},
        {CarbonDioxide, FreshDecoration, {15, 30}, {10, 35}},
        {Nitrate, FreshFish, {0, 40}, {0, 50}},
        {Nitrate, FreshDecoration, {10, 40}, {5, 50}},
        {Ammonia, SaltDecoration, {0, 2}, {0, 3}},
        {GeneralHardness, SaltWater, {6100, 6687}, {5020, 7355}},
        {Temperature, Inhabitants, {20, 28}, {18, 30}},
        {Temperature, WaterPreset(77), {20, 28}, {18, 30}},
        {GlassAlgae, FreshWater, {1, 1000}, {1, 2000}},
        {HardscapeAlgaeCoverage, AnyFish, {0, 0.4}, {0, 0.7}},
        {GlassCorallineCoverage, AnyFish, {0, 1}, {0, 1}},
    };
    for (auto& row : rows) {
        // No needs are set on this water, so even the Inhabitants preset takes its temperature
        // range from the table. The unlisted preset 77 gets the same range as Inhabitants.
        auto ranges = RangesOf(water, row.kind, row.preset);
        for (auto [found, wanted] : {std::pair(ranges.preferred, row.preferred), std::pair(ranges.tolerated, row.tolerated)}) {
            EXPECT_DOUBLE_EQ(found.minimum, wanted.minimum) << int(row.kind) << ' ' << int(row.preset);
            EXPECT_DOUBLE_EQ(found.maximum, wanted.maximum) << int(row.kind) << ' ' << int(row.preset);
        }
    }
}

TEST(ParameterRanges, InhabitantsOverrideTheTable) {
    TestVessel vessel;
    InhabitedWater water(vessel);
    struct {
        ParameterKind kind;
        ParameterRanges ranges;
        // A preferred range puts the target at its midpoint: {6, 7} gives 6.5. Without one, pH
        // does not use the middle of the tolerated range, which would also be 6.5, whereas general
        // hardness matches it: (50 + 150) / 2 = 100.
        double target;
    } rows[]{
        {ParameterKind::Ph, {{6, 7}, {5, 8}}, 6.5},
        {ParameterKind::Ph, {None, {5, 8}}, 7.6},   // the midpoint for any water
        {ParameterKind::GeneralHardness, {None, {50, 150}}, 100},
        {ParameterKind::Ammonia, {{1, 3}, {0, 4}}, 0},   // the target is fixed at 0
    };
    for (auto& row : rows) {
        water.needed = row.kind;
        water.ranges = row.ranges;
        EXPECT_EQ(RangesOf(water, row.kind, WaterPreset::Inhabitants).tolerated, row.ranges.tolerated);
        EXPECT_DOUBLE_EQ(TargetValue(water, row.kind, WaterPreset::Inhabitants), row.target);
    }
    // The water still holds the needs for ammonia from the last row, so pH is decided by the
    // preset. The result is a salt water value although the water itself is fresh.
    EXPECT_DOUBLE_EQ(TargetValue(water, ParameterKind::Ph, WaterPreset::SaltFish), 8.2);
}

TEST(ParameterRanges, BacteriaRangesFollowTheFoodSupply) {
    TestVessel vessel;
    InhabitedWater water(vessel);
    // Without a food supply worth counting, the minimum is 1 rather than 0.
    EXPECT_EQ(RangesOf(water, ParameterKind::AmmoniaBacteria, WaterPreset::FreshWater).preferred.minimum, 1);
    water.Parameter(ParameterKind::Waste).SetValue(100);   // 5 mg of ammonia a litre and day
    // a colony of size 1 consumes 0.01 mg a litre and day
    EXPECT_DOUBLE_EQ(RangesOf(water, ParameterKind::AmmoniaBacteria, WaterPreset::FreshWater).preferred.minimum, 500);
    EXPECT_DOUBLE_EQ(RangesOf(water, ParameterKind::AmmoniaBacteria, WaterPreset::FreshWater).tolerated.minimum, 250);
    for (auto [nitrate, needed] :
         {std::pair(10.0, 1.0), {300.0, 500 / std::pow(301, 0.15)}}) {   // nobody misses bacteria that eat good water's nitrate
        water.Parameter(ParameterKind::Nitrate).SetValue(nitrate);
        // At a nitrate of 300 the 500 is divided by 301 to the power 0.15, about 2.35, which
        // leaves a minimum near 212.
        EXPECT_NEAR(RangesOf(water, ParameterKind::NitrateBacteria, WaterPreset::FreshWater).preferred.minimum, needed, 1e-9);
    }
    // Ammonia taken out by a filter is no longer food, and the surplus must come out as exactly 0,
    // not below it.
    water.Inputs().filtration[std::size_t(ItemFunction::AmmoniaRemoval)] = 9;
    EXPECT_EQ(BacteriaFood::AmmoniaSurplus(water), 0);
}

TEST(ParameterRanges, GaugeZoneFollowsSalinity) {
    TestVessel vessel;
    InhabitedWater water(vessel, WaterType::Salt);
    EXPECT_EQ(DisplayInfoOf(water, ParameterKind::Ph).zone, DoubleRange(8, 8.4));
    EXPECT_EQ(DisplayInfoOf(water, ParameterKind::Ph).span, 1);
    // The type stays Salt while the salinity drops to 3, so the checks that follow depend on the
    // measured salinity as well as on the type given at construction.
    water.Parameter(ParameterKind::Salinity).SetValue(3);
    EXPECT_EQ(DisplayInfoOf(water, ParameterKind::Nitrite).zone, DoubleRange(0, 0.5));
    EXPECT_EQ(DisplayInfoOf(water, ParameterKind::Nitrite).span, 0.5);
    EXPECT_FALSE(DisplayInfoOf(water, ParameterKind::TotalLight).zone);
    EXPECT_EQ(DisplayInfoOf(water, ParameterKind::Salinity).decimals, 4);
}

}
