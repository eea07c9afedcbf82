#include "water/life/AlgaeProcess.h"
#include "water/life/WaterFixture.h"

namespace game {

namespace {
using Kind = ParameterKind;

struct AlgaeProcessTest : testing::Test {
    /// Water in which both families grow.
    struct Reef : WaterFixture {
        Reef() : WaterFixture(WaterType::Salt) {
            Inputs().algaeRoom.Set(AlgaeRoomSource::Glass, AlgaeRoom({.glass = 999, .water = 999, .hardscape = 999, .plant = 999}));
            // clang-format off
            struct { Kind kind; double value; } values[]{
                {Kind::Ph, 8.2}, {Kind::Light, 40}, {Kind::Nitrate, 5}, {Kind::Waste, 5}, {Kind::CarbonDioxide, 2},
                {Kind::Calcium, 500}, {Kind::Magnesium, 1400}, {Kind::CarbonateHardness, 250},
            };
            // clang-format on
            for (auto& row : values) Set(row.kind, row.value);
        }
    };
    Reef reef;
    /// Sets the amount to 100, advances a minute and returns the process's state.
    const AlgaeProcessState& After(Reef& water, AlgaeProcess& algae, Kind amount) {
        water.Set(amount, 100);
        water.water.Advance(60);
        return algae.State();
    }
};
}

TEST_F(AlgaeProcessTest, GrowOrDeclineByTheirNeeds) {
    struct {
        AlgaeKind kind;
        Kind parameter;
        double value;
        AlgaeStatus status;
        AlgaeDecline cause;
        double decline;
    } rows[]{
        {AlgaeKind::GlassAlgae, Kind::Light, 40, AlgaeStatus::Growing, AlgaeDecline::None, 0},
        {AlgaeKind::GlassAlgae, Kind::Nitrate, 0.05, AlgaeStatus::Nitrate, AlgaeDecline::Nitrate, 0.075},
        {AlgaeKind::WaterAlgae, Kind::Ph, 10.5, AlgaeStatus::Ph, AlgaeDecline::Ph, 0.0375},
        {AlgaeKind::HardscapeAlgae, Kind::Light, 15, AlgaeStatus::Growing, AlgaeDecline::None, 0},
        {AlgaeKind::HardscapeAlgae, Kind::Light, 10, AlgaeStatus::Light, AlgaeDecline::Light, 0.075},
        {AlgaeKind::PlantAlgae, Kind::Waste, 0.9, AlgaeStatus::Waste, AlgaeDecline::None, 0},
        {AlgaeKind::PlantAlgae, Kind::CarbonDioxide, 0, AlgaeStatus::CarbonDioxide, AlgaeDecline::None, 0},
        {AlgaeKind::GlassCoralline, Kind::Light, 40, AlgaeStatus::Growing, AlgaeDecline::None, 0},
        {AlgaeKind::GlassCoralline, Kind::Salinity, 2, AlgaeStatus::Salinity, AlgaeDecline::None, 0},
        {AlgaeKind::GlassCoralline, Kind::Ph, 9.2, AlgaeStatus::Ph, AlgaeDecline::Ph, 0.01},
        {AlgaeKind::GlassCoralline, Kind::Nitrate, 0, AlgaeStatus::Growing, AlgaeDecline::None, 0},
        {AlgaeKind::GlassCoralline, Kind::Nitrate, 30, AlgaeStatus::Nitrate, AlgaeDecline::None, 0},
        {AlgaeKind::GlassCoralline, Kind::Nitrate, 40, AlgaeStatus::Nitrate, AlgaeDecline::Nitrate, 0.06},
        {AlgaeKind::HardscapeCoralline, Kind::CarbonDioxide, 0.002, AlgaeStatus::CarbonDioxide, AlgaeDecline::None, 0},
        {AlgaeKind::HardscapeCoralline, Kind::CarbonDioxide, 3, AlgaeStatus::CarbonDioxide, AlgaeDecline::None, 0},
        {AlgaeKind::HardscapeCoralline, Kind::CarbonDioxide, 5, AlgaeStatus::CarbonDioxide, AlgaeDecline::CarbonDioxide, 0.06},
        {AlgaeKind::HardscapeCoralline, Kind::Calcium, 0, AlgaeStatus::Minerals, AlgaeDecline::Minerals, 0.006},
    };
    for (auto& row : rows) {
        Reef water;
        water.Set(row.parameter, row.value);
        auto& facts = AlgaeKinds[std::size_t(row.kind)];
        auto algae = water.Add<AlgaeProcess>(row.kind);
        auto& state = After(water, *algae, facts.amount);
        auto label = testing::Message() << int(row.kind) << " with " << int(row.parameter) << " at " << row.value;
        EXPECT_EQ(state.status, row.status) << label;
        EXPECT_EQ(state.declineCause, row.cause) << label;
        // one unit of coralline always survives
        EXPECT_NEAR(-state.declinePerDay, row.decline * (facts.family == &Coralline ? 0.99 : 1), 1e-12) << label;
        EXPECT_EQ(state.growthPerDay > 0, row.status == AlgaeStatus::Growing) << label;
    }
}

TEST_F(AlgaeProcessTest, ShareTheRoomOfTheirSite) {
    reef.Add<AlgaeProcess>(AlgaeKind::GlassAlgae);
    reef.Set(Kind::GlassCoralline, 600);
    for (double amount : {300.0, 800.0}) {
        reef.Set(Kind::GlassAlgae, amount);
        reef.Days(10);
        EXPECT_NEAR(reef[Kind::GlassAlgae], 399, 1.1);   // crowding keeps the amount just below the room
    }
    reef.Set(Kind::Light, 0);   // the room also limits algae that can't grow
    reef.Set(Kind::GlassAlgae, 800);
    reef.water.Advance(60);
    EXPECT_NEAR(reef[Kind::GlassAlgae], 400, 1e-9);
}

TEST_F(AlgaeProcessTest, DeclineThroughPlantsCorallineAndGrazing) {
    auto soft = reef.Add<AlgaeProcess>(AlgaeKind::PlantAlgae);
    reef.Inputs().fish = FishLoad::Of(8, 1, 0);
    EXPECT_NEAR(After(reef, *soft, Kind::PlantAlgae).lossPerDay, -reef.Inputs().fish.softAlgaeAppetite / 100, 1e-12);
    reef.Set(Kind::PlantAlgae, 2);   // too few to be grazed
    reef.water.Advance(60);
    EXPECT_EQ(soft->State().lossPerDay, 0);

    reef.Set(Kind::GlassCoralline, 901);
    EXPECT_NEAR(After(reef, *soft, Kind::PlantAlgae).declinePerDay, -0.2, 1e-12);
    EXPECT_EQ(soft->State().declineCause, AlgaeDecline::Crowding);
    reef.Set(Kind::GlassCoralline, 1);
    reef.Inputs().plants.SetDressing({.size = 50});
    EXPECT_EQ(After(reef, *soft, Kind::PlantAlgae).declinePerDay, 0);
    reef.Inputs().plants.SetDressing({});
    reef.Inputs().plants.SetDecorations({.size = 50});
    EXPECT_NEAR(After(reef, *soft, Kind::PlantAlgae).declinePerDay, -0.0375 * 5, 1e-12);
    EXPECT_EQ(soft->State().declineCause, AlgaeDecline::Plants);
    reef.Inputs().plantStress = 1;
    EXPECT_EQ(After(reef, *soft, Kind::PlantAlgae).declinePerDay, 0);
}

TEST_F(AlgaeProcessTest, CorallineTakesMineralsAndTheDeadBecomeWaste) {
    reef.Add<AlgaeProcess>(AlgaeKind::HardscapeCoralline);
    reef.Set(Kind::HardscapeCoralline, 900);
    auto calcium = reef[Kind::Calcium], magnesium = reef[Kind::Magnesium], carbonate = reef[Kind::CarbonateHardness];
    reef.water.Advance(60);
    EXPECT_LT(reef[Kind::Calcium], calcium);
    EXPECT_LT(reef[Kind::Magnesium], magnesium);
    EXPECT_LT(reef[Kind::CarbonateHardness], carbonate);
    reef.Set(Kind::Nitrate, 50);
    EXPECT_NEAR(reef.Minute(Kind::Waste), 2 * 0.06 / 1440 * (reef[Kind::HardscapeCoralline] - 1) / 100, 1e-7);
}

/// An empty vessel or a disabled feature leaves the amount and the state at their defaults.
TEST_F(AlgaeProcessTest, AreIdleWithoutWaterOrWhenDisabled) {
    auto soft = reef.Add<AlgaeProcess>(AlgaeKind::GlassAlgae);
    reef.vessel.litres = 0;
    reef.water.Advance(60);
    EXPECT_EQ(reef[Kind::GlassAlgae], 1);
    EXPECT_EQ(soft->State(), AlgaeProcessState());
    reef.vessel.litres = 100;
    reef.water.Features().Set(WaterFeature::SoftAlgae, false);
    reef.water.Advance(60);
    EXPECT_EQ(reef[Kind::GlassAlgae], 1);
    EXPECT_EQ(soft->State(), AlgaeProcessState());
}

}
