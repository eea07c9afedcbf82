#include "genome/species/SpeciesStock.h"
#include "text/measures/Seawater.h"
#include "water/chemistry/WaterChemistry.h"
#include "water/parameters/ParameterFacts.h"
#include <gtest/gtest.h>

namespace game {

TEST(SpeciesStock, EverySpeciesThrivesInTheWaterOfANewTank) {
    for (const auto& facts : SpeciesStock::All()) {
        SCOPED_TRACE(facts.name);
        using enum ParameterKind;
        auto preset = facts.suitedWaters == SuitedWaters::Salt ? WaterPreset::SaltWater : WaterPreset::FreshWater;
        auto initial = [&](ParameterKind kind) { return FactsOf(kind).TargetFor(preset); };
        auto meets = [](const FloatRange& range, double value) { return !range.hasSpan || range.Contains(float(value)); };
        const auto& habitat = facts.habitat;
        EXPECT_TRUE(meets(habitat.phRange, initial(Ph)));
        EXPECT_TRUE(meets(habitat.temperatureRange, initial(Temperature)));
        EXPECT_TRUE(meets(habitat.gravityRange, SpecificGravity(initial(Salinity), 25)));
        EXPECT_TRUE(meets(habitat.carbonateHardnessRange, Hardness::ToDegrees(initial(CarbonateHardness))));
        auto hardness = Hardness::FromCalciumMagnesium(initial(Calcium), initial(Magnesium));
        EXPECT_TRUE(meets(habitat.generalHardnessRange, Hardness::ToDegrees(hardness)));
    }
}

/// A low pH goes with little carbonate hardness: otherwise the water holds more carbon dioxide than fish can bear.
TEST(SpeciesStock, TheMiddleOfTheRangesSuitsAnyTwoSpecies) {
    for (const auto& first : SpeciesStock::All()) {
        for (const auto& second : SpeciesStock::All()) {
            if (first.suitedWaters != second.suitedWaters) continue;
            SCOPED_TRACE(std::string(first.name) + " and " + std::string(second.name));
            using enum ParameterKind;
            auto preset = first.suitedWaters == SuitedWaters::Salt ? WaterPreset::SaltWater : WaterPreset::FreshWater;
            auto initial = [&](ParameterKind kind) { return FactsOf(kind).TargetFor(preset); };
            auto middle = [&](auto range) { return (first.habitat.*range).ClampInto(second.habitat.*range).GetMidpoint(); };
            auto hardness = Hardness::FromDegrees(middle(&HabitatSettings::carbonateHardnessRange));
            auto carbonDioxide = WaterChemistry::Co2FromPhAndAlkalinity(middle(&HabitatSettings::phRange), hardness, initial(Temperature),
                                                                        initial(Salinity));
            EXPECT_LE(carbonDioxide, FactsOf(CarbonDioxide).preferred[preset].maximum);
        }
    }
}

}
