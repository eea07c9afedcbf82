#pragma once
#include <cstdint>

namespace game {

// The units that a player can choose, the stored one first in each family. The numbers are stored with the player's settings.

enum class VolumeUnit : std::uint8_t { Litres, UsGallons, ImperialGallons };
enum class LengthUnit : std::uint8_t { Centimetres, Inches };
enum class TemperatureUnit : std::uint8_t { Celsius, Fahrenheit, Kelvin };
enum class HardnessUnit : std::uint8_t { PartsPerMillion, Degrees, MilligramsPerLitre };
enum class SalinityUnit : std::uint8_t { PartsPerThousand, PracticalSalinity, GramsPerKilogram, PerMille, SpecificGravity };
enum class ConcentrationUnit : std::uint8_t { PartsPerMillion, MilligramsPerLitre };
enum class LightUnit : std::uint8_t {
    LumensPerLitre,
    WattsPerLitre,
    LumensPerUsGallon,
    WattsPerUsGallon,
    LumensPerImperialGallon,
    WattsPerImperialGallon
};

/// The units in which one player reads and types values.
struct UnitChoices {
    VolumeUnit volume{};
    LengthUnit length{};
    TemperatureUnit temperature{};
    HardnessUnit carbonateHardness{};
    HardnessUnit generalHardness{};
    SalinityUnit salinity = SalinityUnit::SpecificGravity;
    ConcentrationUnit concentration{};
    LightUnit light{};
    bool operator==(const UnitChoices&) const = default;
};

}
