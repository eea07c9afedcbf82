/*
 * Numbers the causes to which a change in the water can be attributed, consecutively from None at
 * 0. Since the numbers serve as table indexes, inserting or reordering entries shifts the later
 * ones, and tables laid out by them must follow.
 */
#pragma once
#include <cstdint>

namespace game {

/// The sources under which changes to the water are recorded. The numbers index tables.
enum class SourceKind : std::int32_t {
    None,
    SoftAlgae,
    AmmoniaExchange,
    NitrateBacteria,
    NitriteBacteria,
    AmmoniaBacteria,
    ChlorineExchange,
    CarbonDioxideEquilibrium,
    Metabolism,
    ChemicalFilter,
    MechanicalFilter,
    AmmoniaDose,
    LowBufferDose,
    SecondCalciumDose,
    Cooling,
    CarbonDioxideFeed,
    OxygenFeed,
    Heating,
    HighBufferDose,
    WasteConversion,
    PhTargetDose,
    AlkalinityDose,
    AcidDose,
    SaltDose,
    NitrateDose,
    DechlorinatorDose,
    OxygenExchange,
    PhEquilibrium,
    PlantGrowth,
    TanninBalance,
    TemperatureExchange,
    WaterChange,
    Calcification,
    CalciumDose,
    MagnesiumDose,
    SecondMagnesiumDose,
    CalciumMagnesiumDose,
    GeneralHardness,
    Skimmer,
    Coralline,
    Algae,
    CarbonDioxideExchange,
    Thermostat,
};
// Thermostat is 42, which makes 43 with None included. This holds only while Thermostat stays
// last.
inline constexpr int SourceKindCount = int(SourceKind::Thermostat) + 1;

}
