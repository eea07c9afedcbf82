#pragma once
#include <cstdint>

namespace game {

/// The changes that have a price of their own. Never stored: a module adds its changes where they belong.
enum class PricedChange : std::uint8_t {
    LampRadius,
    LampConeAngle,
    LampColour,
    LampIntensity,
    LightingLevel,
    BarLightOption,
    BarLightLevel,
    WallBackgroundColour,
    WallCoatingStrength,
    DecorationLevel,
    DecorationCount,
    DecorationAction,
    DecorationCoatingShare,
    FishSize,
    FishSlots,
    FishBreeding,
    FishMaking,
    SpeciesCrossing,
    DosingUnitEnabled,
    WaterFilterEnabled,
    WaterFilterLevel,
    WaterFilterSubLevel,
    RegulatorEnabled,
    RegulatorLevel,
    RegulatorSetpoint,
    WaterChangerEnabled,
    RoomColour,
    GroundBrushSetting,
    DressingBrushSetting
};

}
