#include "water/life/CalcificationProcess.h"
#include "water/life/GrowthProcess.h"
#include "water/life/MetabolismProcess.h"
#include "water/life/WaterFixture.h"

namespace game {

namespace {
using Kind = ParameterKind;
}

TEST(Metabolism, ConsumesOxygenAndProducesWaste) {
    WaterFixture tank(WaterType::Fresh);
    tank.Add<StandingProcess>(MetabolismProcess);
    tank.Inputs().fish = {.breath = 1, .waste = 1};
    struct {
        Kind kind;
        double perHour;
    } rows[]{
        {Kind::Oxygen, -0.35},
        {Kind::CarbonDioxide, 0.48125},
        {Kind::Waste, 0.11946666666666667},
        {Kind::Ammonia, 0.0512},
    };
    for (auto& row : rows) EXPECT_NEAR(tank.Minute(row.kind), row.perHour / 100 / 60, 1e-12) << int(row.kind);
    auto ammonia = tank[Kind::Ammonia];
    tank.water.AdvanceBySpan(TimeSpanKind::None);   // metabolism also runs on live ticks
    EXPECT_NEAR(tank[Kind::Ammonia] - ammonia, 0.0512 / 100 / 60, 1e-12);
    tank.vessel.litres = 0;
    EXPECT_EQ(tank.Minute(Kind::Ammonia), 0);
}

TEST(Calcification, ScalesWithMineralSufficiency) {
    WaterFixture reef(WaterType::Salt);
    reef.Add<StandingProcess>(CalcificationProcess);
    struct {
        Kind kind;
        double value, perHour;
    } rows[]{
        {Kind::Calcium, 450, -(1 - 0.1 * 100.0869 / 24.31)},
        {Kind::Magnesium, 1350, -0.1 * 100.0869 / 24.31 * 0.60775},
        {Kind::CarbonateHardness, 215, -2.5},
    };
    auto fill = [&] {
        reef.Set(Kind::Ph, 8.4);
        for (auto& row : rows) reef.Set(row.kind, row.value);
    };

    fill();
    reef.water.Advance(60);
    EXPECT_EQ(reef[Kind::Calcium], 450);   // without corals
    reef.Inputs().corals.SetDecorations(WeightedAmount(75, 0.1));
    for (auto& row : rows) {
        fill();
        EXPECT_NEAR(reef.Minute(row.kind), row.perHour / 100 / 60, 1e-11) << int(row.kind);
    }
    EXPECT_EQ(reef[Kind::MineralSufficiency], 1);

    fill();
    reef.Set(Kind::CarbonateHardness, 107.5);
    auto share = std::pow(0.5, 1.6);
    EXPECT_NEAR(reef.Minute(Kind::Calcium), rows[0].perHour / 100 / 60 * share, 1e-11);
    EXPECT_NEAR(reef[Kind::MineralSufficiency], share, 1e-12);
    reef.Set(Kind::Calcium, 1);
    reef.water.AdvanceBySpan(TimeSpanKind::None);
    EXPECT_EQ(reef[Kind::Calcium], 1);
}

TEST(PlantGrowth, IsLimitedByAvailableNutrients) {
    struct {
        const char* name;
        double carbonDioxide, ammonia, nitrate, oxygenRise, nitrateFall, sufficiencies[3];
    } rows[]{
        {"no shortage", 20, 1, 25, 0.05, 0.01, {1, 1, 1}},
        {"no carbon dioxide", 0, 1, 25, 0, 0.01, {0, 1, 1}},
        {"nitrate in place of ammonia", 20, 0, 25, 0.05, 0.03, {1, 1, 1}},
        {"nitrate at its floor", 20, 0, 0.1, 0.05, 0, {1, 0, 0}},
    };
    for (auto& row : rows) {
        WaterFixture tank(WaterType::Fresh);
        tank.Add<StandingProcess>(GrowthProcess);
        tank.Inputs().plants.SetDecorations({1, 100, 100, 100, 100});
        tank.Set(Kind::CarbonDioxide, row.carbonDioxide);
        tank.Set(Kind::Ammonia, row.ammonia);
        tank.Set(Kind::Nitrate, row.nitrate);
        EXPECT_NEAR(tank.Minute(Kind::Oxygen), row.oxygenRise / 60, 1e-12) << row.name;
        EXPECT_NEAR(row.nitrate - tank[Kind::Nitrate], row.nitrateFall / 60, 1e-12) << row.name;
        for (int i = 0; i < 3; ++i)
            EXPECT_NEAR(tank[Kind(int(Kind::CarbonDioxideSufficiency) + i)], row.sufficiencies[i], 1e-12) << row.name << ' ' << i;
    }
}

/// Nitrate that replaces missing ammonia never makes nitrate rise or fall below its floor.
TEST(PlantGrowth, LeavesSomeNitrate) {
    WaterFixture tank(WaterType::Fresh, 1);
    tank.Add<StandingProcess>(GrowthProcess);
    tank.Inputs().plants.SetDecorations({1000, 1000, 1000, 100000, 1000});
    tank.Set(Kind::Nitrate, 3);
    for (int minute = 0; minute < 10; ++minute) EXPECT_LE(tank.Minute(Kind::Nitrate), 0);
    EXPECT_NEAR(tank[Kind::Nitrate], 0.1, 1e-9);
    tank.Inputs().plants.SetDecorations({});
    tank.water.Advance(60);
    EXPECT_EQ(tank[Kind::NitrateSufficiency], 1);   // no plants, no demand
}

}
