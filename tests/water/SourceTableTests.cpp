/*
 * Checks the table that links sources to the parameters they read and change, and the rates
 * reported through it. The first test pins the static lists, including their order wherever
 * ElementsAre is used. The second reads rates from a live water body, before and after a day has
 * passed. The last one ties both together: it runs a busy day in salt water and requires the
 * recorded changes to appear in the lists, so a process that starts to change another parameter
 * needs its entry extended.
 */
#include "water/TestVessel.h"
#include "water/parameters/ParameterKinds.h"
#include "water/parameters/SourceTable.h"
#include "water/treatments/DoseProcess.h"
#include "water/treatments/WaterChange.h"
#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace game {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using Kind = ParameterKind;

TEST(SourceTable, ListsOutputsAndInputs) {
    EXPECT_THAT(SourceTable::OutputsOf(SourceKind::ChemicalFilter), ElementsAre(Kind::Ammonia, Kind::CarbonDioxide, Kind::Chloramine,
                                                                                Kind::Chlorine, Kind::Nitrate, Kind::Waste, Kind::Tannin));
    EXPECT_THAT(SourceTable::InputsOf(SourceKind::GeneralHardness), ElementsAre(Kind::Calcium, Kind::Magnesium));
    // A colony's own size is not listed among its outputs, and the last test makes the matching
    // exception.
    EXPECT_THAT(SourceTable::OutputsOf(SourceKind::AmmoniaBacteria), testing::Not(Contains(Kind::AmmoniaBacteria)));
    EXPECT_THAT(SourceTable::OutputsOf(SourceKind::None), IsEmpty());
    EXPECT_THAT(SourceTable::OutputsOf({}), IsEmpty());
    EXPECT_THAT(SourceTable::SourcesReading(Kind::AmbientTemperature), ElementsAre(SourceKey(SourceKind::TemperatureExchange)));
    for (auto life : {SourceKind::Metabolism, SourceKind::PlantGrowth, SourceKind::Calcification}) {
        EXPECT_THAT(SourceTable::SourcesReading(Kind::Ammonia), Contains(SourceKey(life)));
        EXPECT_THAT(SourceTable::SourcesReading(Kind::Temperature), Contains(SourceKey(life)));
    }
    for (auto mineral : {Kind::Calcium, Kind::CarbonateHardness})
        for (auto life : {SourceKind::PlantGrowth, SourceKind::Calcification})
            EXPECT_THAT(SourceTable::SourcesReading(mineral), Contains(SourceKey(life)));
    for (auto waste : {Kind::Ammonia, Kind::Nitrite})
        EXPECT_THAT(SourceTable::SourcesChanging(waste), Contains(SourceKey(SourceGroup::WaterFilter)));
    // Source kinds come first and source groups after them; ElementsAre fails if an entry moves,
    // even when the set stays the same.
    EXPECT_THAT(SourceTable::SourcesChanging(Kind::Tannin),
                ElementsAre(SourceKind::ChemicalFilter, SourceKind::WaterChange, SourceKind::TanninBalance, SourceGroup::Decoration,
                            SourceGroup::Dressing, SourceGroup::WallBackground, SourceGroup::Ground));
    using enum SourceKind;
    EXPECT_THAT(SourceTable::SourcesChanging(Kind::Salinity),
                ElementsAre(Coralline, Algae, CalciumMagnesiumDose, LowBufferDose, CalciumDose, SecondCalciumDose, Calcification,
                            HighBufferDose, MagnesiumDose, SecondMagnesiumDose, AlkalinityDose, AcidDose, SaltDose, NitrateDose,
                            DechlorinatorDose, WaterChange));
}

TEST(SourceTable, ReportsRatesPerSource) {
    TestVessel vessel{100};
    WaterBody water(vessel, WaterType::Fresh);
    // The table is created before the inputs and the flow are set, so the checks below rely on it
    // reading the water's current state.
    SourceTable table(water);
    water.Inputs().tannin.amounts = {500, 0, 1500, 0};
    water.SetFlow({.waterFilters = {0.1, 0.1, 0, 0.2}, .regulators = {0, 0, 0.1}});
    // No day has been simulated yet. Flow can be reported all the same, with a regulator's 0.1
    // appearing as 0.09, while the tannin rate is 0 until time has passed.
    EXPECT_FALSE(table.HasRates());
    EXPECT_DOUBLE_EQ(table.RateOf(Kind::Flow, SourceGroup::WaterFilter), 0.18);
    EXPECT_DOUBLE_EQ(table.RateOf(Kind::Flow, SourceKind::OxygenFeed), 0.09);
    EXPECT_EQ(table.RateOf(Kind::Tannin, SourceGroup::Dressing), 0);

    // The processes have to be started before the water advances, otherwise no tannin would seep
    // and the shares below would all be 0.
    water.StartStandingProcesses();
    water.Advance(86400);
    auto seeped = table.RateOf(Kind::Tannin, SourceKind::TanninBalance);
    EXPECT_GT(seeped, 0);
    // The seeping total is split by amount: 1500 of 500 + 1500 is 0.75.
    EXPECT_DOUBLE_EQ(table.RateOf(Kind::Tannin, SourceGroup::Dressing), seeped * 0.75);
    EXPECT_EQ(table.RateOf(Kind::Tannin, SourceGroup::Waste), 0);
    // Algae is a combined source, so its rate is the sum of its two parts.
    EXPECT_DOUBLE_EQ(table.RateOf(Kind::Waste, SourceKind::Algae),
                     table.RateOf(Kind::Waste, SourceKind::SoftAlgae) + table.RateOf(Kind::Waste, SourceKind::Coralline));
}

/// Every change recorded in a day is listed among its source's outputs.
TEST(SourceTable, ListsEveryRecordedChange) {
    TestVessel vessel{100};
    WaterBody water(vessel, WaterType::Salt);
    water.StartStandingProcesses();
    // Fish, heaters, gas feeds, doses and a water change are all set up before the day starts,
    // because a source that changes nothing leaves no record and would pass the check unseen.
    water.Inputs().fish = {.breath = 10, .waste = 10};
    water.Inputs().heaters = {{40, 2}};
    water.Inputs().carbonDioxideFeedRate = water.Inputs().oxygenFeedRate = 1;
    // Chlorine and chloramine are put in by hand so that there is something to remove.
    water.Parameter(Kind::Chlorine).SetValue(3);
    water.Parameter(Kind::Chloramine).SetValue(3);
    for (auto& dose : AllDoses()) StartDose(water, {dose.kind, 1, 24}, Repetition::Once, nullptr);
    StartWaterChange(water, TapWater, {.litres = 10}, 0, 0, nullptr);
    water.Advance(86400);
    for (int kind = 0; kind < ParameterKindCount; ++kind)
        for (int source = 0; source < SourceKindCount; ++source) {
            // Pairs without a recorded change prove nothing and are skipped; Heating is exempt
            // from the comparison.
            if (water.LastDay().PerDay(Kind(kind), SourceKind(source)) == 0 || source == int(SourceKind::Heating)) continue;
            // A source may change the parameter that stands for itself, as bacteria change their
            // own colony size, without listing it as an output.
            if (SourceOf(ParameterKinds::KeyOfKind(Kind(kind))) == SourceKey(SourceKind(source))) continue;
            EXPECT_THAT(SourceTable::OutputsOf(SourceKind(source)), Contains(Kind(kind))) << source;
        }
}

}
