#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/IText.h"
#include <cstdint>

namespace game {

/// What stands beside a value or a button of an inspector.
enum class ValueCaption : std::uint8_t {
    Selection,
    Lighting,
    DecorationCoating,
    DecorationSize,
    FishLength,
    Change,
    LampColour,
    LampsBrightness,
    LampRadius,
    LampCone,
    LampIntensity,
    BarColour,
    BarBrightness,
    FirstMaterial,
    SecondMaterial,
    GroundCoating,
    GroundBrushSize,
    GroundBrushStrength,
    DressingBrushSize,
    DressingBrushStrength,
    DressingBrushFalloff,
    Pause,
    PictureFolder,
    SteamScreenshots,
    Settings,
    Details,
    WallBackground,
    WallCoatingStrength,
    Room,
    Temperature,
};

/// The heading of a part of the tank's details.
enum class TankHeading : std::uint8_t { Water, Filters, Devices, Dosing, WaterChanges, Inhabitants };

/// Captions for values with a unit name the player's present one: show them again after the unit has changed.
Text CaptionText(ValueCaption caption, ServiceContainer& context);
Text CaptionText(TankHeading heading, ServiceContainer& context);

}
