#pragma once
#include "api/kinds/ParameterKind.h"
#include <optional>
#include <span>

namespace game {

/// What is measured, as it is named and described to the player. The numbers are fixed.
enum class QuantityKind : std::uint8_t {
    Size,     ///< of a fish or another record: its length
    Stress,   ///< of a fish: 0 is well, 1 is worst
    Ph,
    CarbonateHardness,
    GeneralHardness,
    Oxygen,
    CarbonDioxide,
    Temperature,
    Ammonia,
    Nitrite,
    Nitrate,
    Flow,
    Waste,
    NitriteBacteria,
    AmmoniaBacteria,
    NitrateBacteria,
    CarbonDioxideSufficiency,
    AmmoniaSufficiency,
    NitrateSufficiency,
    Light,
    Tannin,
    GlassAlgaeCoverage,
    WaterAlgaeCoverage,
    HardscapeAlgaeCoverage,
    PlantAlgaeCoverage,
    Chloramine,
    Chlorine,
    Salinity,
    SoftAlgaeCoverage,
    Calcium,
    Magnesium,
    MineralSufficiency,
    GlassCorallineCoverage,
    HardscapeCorallineCoverage,
    CorallineCoverage,
    GlassCoverage,
    WaterCoverage,
    HardscapeCoverage,
    PlantCoverage,
    AlgaeCoverage,
    AmbientTemperature,
    ServiceCondition,   ///< of a filter
    MediaCondition      ///< of a filter's filling
};
inline constexpr int QuantityKindCount = 43;

/// What a gauge shows. The numbers are stored; their order differs from that of the quantities.
enum class ValueKind : std::uint8_t {
    Size,
    Stress,
    Ph,
    CarbonateHardness,
    GeneralHardness,
    Oxygen,
    CarbonDioxide,
    Temperature,
    Ammonia,
    Nitrite,
    Nitrate,
    Flow,
    Waste,
    NitriteBacteria,
    AmmoniaBacteria,
    NitrateBacteria,
    Light,
    Tannin,
    GlassAlgaeCoverage,
    WaterAlgaeCoverage,
    HardscapeAlgaeCoverage,
    PlantAlgaeCoverage,
    CarbonDioxideSufficiency,
    AmmoniaSufficiency,
    NitrateSufficiency,
    Chlorine,
    Chloramine,
    Salinity,
    SoftAlgaeCoverage,
    Magnesium,
    Calcium,
    MineralSufficiency,
    GlassCorallineCoverage,
    HardscapeCorallineCoverage,
    CorallineCoverage,
    GlassCoverage,
    WaterCoverage,
    HardscapeCoverage,
    PlantCoverage,
    AlgaeCoverage,
    ServiceCondition,
    MediaCondition
};
inline constexpr int ValueKindCount = 42;

/// The three codes of the same measurement. Codes that nobody knows have no counterpart.
namespace QuantityKindMap {
std::optional<QuantityKind> ToQuantity(ParameterKind kind);
std::optional<ValueKind> ToValueKind(ParameterKind kind);
std::optional<ParameterKind> ToParameterKind(QuantityKind kind);
/// Size for unknown codes.
QuantityKind QuantityOfValueKind(ValueKind kind);
/// Whether a gauge shows the whole range of the source, rather than one that follows from its bands.
bool UsesFixedRange(ValueKind kind);
}

}
