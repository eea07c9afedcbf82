/*
 * Checks how filters change the water, and how item functions are grouped and looked up. Each
 * table row names a filter, one of its functions and the parameter it acts on; a new salt water
 * tank is built for the row and gets the value, the filter and the function's input before time
 * passes. The first test measures the rate over a minute, the second lets a strong filter run
 * until it reaches the value where it stops.
 */
#include "api/ItemFunctions.h"
#include "water/filters/FilterProcess.h"
#include "water/life/WaterFixture.h"

namespace game {

namespace {
using Kind = ParameterKind;
using Function = ItemFunction;
}

TEST(Filters, ChangeTheWaterByTheirMedia) {
    struct {
        const FilterFacts& filter;
        Function function;
        Kind kind;
        // The change is per day at an input of 1, negative for removal, and it depends on the
        // value: nitrate removal gives -1 at 20 but only about -0.287 at 1.
        double value, change;
        // The source need not be named after the filter: carbon dioxide removed by the skimmer is
        // booked under ChemicalFilter.
        SourceKind source;
    } rows[]{
        {MechanicalFilter, Function::WasteFiltration, Kind::Waste, 3, -1, SourceKind::MechanicalFilter},
        {MechanicalFilter, Function::WasteFiltration, Kind::Waste, 1.5, -0.75, SourceKind::MechanicalFilter},
        {MechanicalFilter, Function::WasteFiltration, Kind::Waste, 0.5, 0, SourceKind::MechanicalFilter},
        {ChemicalFilter, Function::AmmoniaRemoval, Kind::Ammonia, 2, -1, SourceKind::ChemicalFilter},
        {ChemicalFilter, Function::ChlorineRemoval, Kind::Chlorine, 2, -1, SourceKind::ChemicalFilter},
        {ChemicalFilter, Function::ChloramineRemoval, Kind::Chloramine, 2, -1, SourceKind::ChemicalFilter},
        {ChemicalFilter, Function::NitrateRemoval, Kind::Nitrate, 20, -1, SourceKind::ChemicalFilter},
        {ChemicalFilter, Function::NitrateRemoval, Kind::Nitrate, 1, -0.2871745887492588, SourceKind::ChemicalFilter},
        {ChemicalFilter, Function::TanninRemoval, Kind::Tannin, 0.001, 0, SourceKind::ChemicalFilter},
        {ChemicalFilter, Function::WasteRemoval, Kind::Waste, 1.5, -1, SourceKind::ChemicalFilter},
        {Skimmer, Function::CarbonDioxideRemoval, Kind::CarbonDioxide, 3, -1, SourceKind::ChemicalFilter},
        {Skimmer, Function::WasteSkimming, Kind::Waste, 1.5, -0.7933884297520661 * 0.3535533905932738, SourceKind::Skimmer},
        {Skimmer, Function::Oxygenation, Kind::Oxygen, 2, 1, SourceKind::Skimmer},
        {Skimmer, Function::Oxygenation, Kind::Oxygen, 20, 0, SourceKind::Skimmer},
    };
    for (auto& row : rows) {
        WaterFixture tank(WaterType::Salt);
        tank.Set(Kind::Salinity, 16.5);
        tank.Set(row.kind, row.value);
        tank.Add<FilterProcess>(row.filter);
        tank.Inputs().filtration[std::size_t(row.function)] = 1;
        // This step has to leave the value exactly as set, because the expected change holds for
        // row.value and not for water that is already filtered.
        tank.water.AdvanceBySpan(TimeSpanKind::None);
        EXPECT_EQ(tank[row.kind], row.value);
        // A day has 1440 minutes, so -0.75 a day appears as about -0.00052 in the minute.
        auto change = tank.Minute(row.kind) * 1440;
        EXPECT_NEAR(change, row.change, 1e-9) << int(row.function) << " at " << row.value;
        EXPECT_NEAR(tank.water.LastDay().PerDay(row.kind, row.source), change, 1e-9) << int(row.function);
        tank.water.Features().Set(WaterFeature::Filtration, false);
        EXPECT_EQ(tank.Minute(row.kind), 0);
    }
}

TEST(Filters, StopAtTheirFloor) {
    struct {
        const FilterFacts& filter;
        Function function;
        Kind kind;
        double value, end;
    } rows[]{
        {ChemicalFilter, Function::WasteRemoval, Kind::Waste, 5, 1},
        {ChemicalFilter, Function::AmmoniaRemoval, Kind::Ammonia, 5, 0},
        {ChemicalFilter, Function::TanninRemoval, Kind::Tannin, 0.5, 0.001},
        {Skimmer, Function::CarbonDioxideRemoval, Kind::CarbonDioxide, 5, 1},
    };
    for (auto& row : rows) {
        WaterFixture tank(WaterType::Salt);
        tank.Set(row.kind, row.value);
        tank.Add<FilterProcess>(row.filter);
        // Scaled up from 1 a day at input 1, this would remove 10000 / 1440 * 2, about 14, in the
        // two minutes, while at most 5 is present. The end value is therefore the floor, not a
        // point on the way there.
        tank.Inputs().filtration[std::size_t(row.function)] = 10000;
        tank.water.Advance(120);
        EXPECT_NEAR(tank[row.kind], row.end, 1e-12) << int(row.function);
    }
}

TEST(ItemFunctions, AreGroupedByPurpose) {
    std::array functions{Function::AmmoniaRemoval, Function::TanninRemoval, Function::AmmoniaRemoval};
    EXPECT_TRUE(ItemFunctions::LowersAmmonia.HasAny(functions));
    EXPECT_FALSE(ItemFunctions::HousesBacteria.HasAny(functions));
    EXPECT_FALSE(ItemFunctions::LowersAmmonia.HasAny({}));
    EXPECT_TRUE(ItemFunctions::LowersWaste.Has(Function::WasteSkimming));
    EXPECT_FALSE(ItemFunctions::FiltersWaste.Has(Function::WasteSkimming));
    EXPECT_FALSE(ItemFunctions::FiltersWaste.Has(Function(12)));

    // Values pair with functions by index. AmmoniaRemoval stands at 0 and 2, and the entry at 0
    // supplies the 1.5.
    std::array values{1.5};
    EXPECT_EQ(ItemFunctions::ValueOf<double>(Function::AmmoniaRemoval, functions, values), 1.5);
    EXPECT_EQ(ItemFunctions::ValueOf<double>(Function::TanninRemoval, functions, values),
              std::nullopt);   // the values end before this function
}

}
