#include "water/StandingProcesses.h"
#include "water/TestVessel.h"
#include "water/WaterBodySnapshot.h"
#include <gtest/gtest.h>

namespace game {

using Kind = ParameterKind;

namespace {
/// A tank with a little of every input.
struct Tank {
    TestVessel vessel;
    WaterBody water;
    explicit Tank(float litres = 100, WaterType type = WaterType::Fresh) : vessel(litres), water(vessel, type) {
        auto& inputs = water.Inputs();
        inputs.fish = FishLoad::Of(10, 1, 1);
        inputs.plants.SetDecorations(PlantLoad::Of(10));
        inputs.corals.SetDressing(WeightedAmount(5, 0.01));
        inputs.nitrifyingRoom.Set(SourceGroup::Ground, 990);
        inputs.tannin.amounts.fill(1);
        inputs.filtration.fill(0.1);
        inputs.algaeRoom.Set(AlgaeRoomSource::Glass, AlgaeRoom({.glass = 90, .water = 40, .hardscape = 50, .plant = 30}));
        inputs.thermostats = {{.target = 25, .heat = 10, .cool = 10}};
        inputs.carbonDioxideFeedRate = inputs.oxygenFeedRate = 1;
        water.SetFlow({.waterFilters = {0.5}});
        water.SetLightPerLitre(30);
        water.StartStandingProcesses();
    }
};
}

TEST(StandingProcesses, RunTogetherInAStockedTank) {
    Tank tank, twin;
    auto& water = tank.water;
    water.StartStandingProcesses();
    EXPECT_EQ(water.Processes().size(), 29u);
    water.Parameter(Kind::Ammonia).SetValue(3);
    twin.water.Parameter(Kind::Ammonia).SetValue(3);
    water.Advance(5 * 86400);
    for (int hour = 0; hour < 5 * 24; ++hour) twin.water.AdvanceBySpan(TimeSpanKind::Hour);   // the same five days, in hours

    EXPECT_EQ(water.CreateSnapshot(), twin.water.CreateSnapshot());
    EXPECT_EQ(water.Value(Kind::Temperature), 25);
    EXPECT_GT(water.Value(Kind::AmmoniaBacteria), 10);
    EXPECT_GT(water.Value(Kind::Tannin), 0);
    EXPECT_GT(water.Value(Kind::Oxygen), 5);
    EXPECT_LT(water.LastDay().PerDay(Kind::Oxygen, SourceKind::Metabolism), 0);
    EXPECT_EQ(water.Standing().AmmoniaBacteria().Status(), ColonyStatus::Feeding);
    EXPECT_NE(water.Standing().StateOf(AlgaeKind::GlassAlgae).status, AlgaeStatus::Idle);

    TestVessel vessel;
    EXPECT_THROW(WaterBody(vessel, WaterType::Fresh).Standing(), InvalidOperationError);
}

TEST(StandingProcesses, StayFiniteInAnyWater) {
    for (float litres : {0.0f, 1e-30f, 100.0f, 1e30f})
        for (auto type : {WaterType::Fresh, WaterType::Salt})
            for (bool highest : {false, true}) {
                Tank tank(litres, type);
                for (int kind = 0; kind < ParameterKindCount; ++kind) {
                    auto& parameter = tank.water.Parameter(Kind(kind));
                    parameter.SetValue(highest ? parameter.Limits().maximum : parameter.Limits().minimum);
                }
                tank.water.Advance(3600);
                tank.water.Refresh();
                for (int kind = 0; kind < ParameterKindCount; ++kind) {
                    auto& parameter = tank.water.Parameter(Kind(kind));
                    auto isInside = parameter.Limits().Contains(parameter.Value()) || parameter.Value() == 0;   // hardness without minerals
                    EXPECT_TRUE(isInside) << kind << " is " << parameter.Value() << " in " << litres << " litres";
                }
            }
}

}
