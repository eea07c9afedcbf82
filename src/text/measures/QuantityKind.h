#pragma once
#include "api/kinds/ParameterKind.h"
#include <optional>

namespace game {

/// A measurement that the player sees in texts and on gauges. The numbers are fixed.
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
    MediaCondition      ///< of a filter's medium
};
inline constexpr int QuantityKindCount = int(QuantityKind::MediaCondition) + 1;

/// Relates quantities to the water's parameters. The same measurement has the same name in both enumerations.
namespace QuantityKindMap {
/// Returns nothing for a parameter that players never see.
std::optional<QuantityKind> ToQuantity(ParameterKind kind);
/// Returns nothing for a quantity that is no parameter of the water.
std::optional<ParameterKind> ToParameterKind(QuantityKind kind);
/// Whether a gauge can show the parameter: every one that has a quantity, except the room's temperature.
bool HasGauge(ParameterKind kind);
/// Whether a gauge shows the whole range of its source, rather than a range derived from its bands.
bool UsesFixedRange(QuantityKind kind);
}

}
