#pragma once
#include <cstdint>

namespace game {

/// The kinds of records that players own and name. The numbers are fixed.
enum class RecordKind : std::uint8_t {
    Tank,
    WallBackground,
    Fish,
    Decoration,
    DecorationCoating,
    Ground,
    GroundCoating,
    Dressing = 8,
    Room,
    WallCoating,
    SpongeFilter,
    CanisterFilter,
    PowerFilter,
    Heater,
    CarbonDioxideFeeder,
    AirPump,
    BredSpecies,
    Chiller,
    WaterChanger,
    DosingUnit,
    Supply,
    ProteinSkimmer,
    Game,
    Thermostat,
    DiveSite
};

}
