#pragma once
#include "tank/lighting/TankLightingDefinition.h"

namespace game {

/// The lamps of the built-in tanks: up to three, whatever the tank's shape is. A new tank has none.
class BuiltInLampDefinition final : public ILampListDefinition {
public:
    FloatRange LevelRange(const LampList&, const VesselShape&) const override { return ranges::Unit; }
    FloatRange RadiusRange(const LampList&, const VesselShape&) const override { return {0, 10}; }
    FloatRange ConeAngleRange(const LampList&, const VesselShape&) const override { return {0, 90}; }
    FloatRange IntensityRange(const LampList&, const VesselShape&) const override { return ranges::Unit; }
    IntRange LampCountRange(const LampList&, const VesselShape&) const override { return {0, 3}; }
    ColourMapping ColourFilter() const override { return ColourMapping::FromBrightness(1); }

    float DefaultLevel(const VesselShape&) const override { return 0.5f; }
    int DefaultLampCount(const LampList&, const VesselShape&) const override { return 0; }

    float NewRadius(const LampList&, const VesselShape&) const override { return 2.3f; }
    float NewConeAngle(const LampList&, const VesselShape&) const override { return 11.5f; }
    engine::Color32 NewColour(const LampList&, const VesselShape&) const override { return {0, 0, 255, 255}; }
    float NewIntensity(const LampList&, const VesselShape&) const override { return 0.23f; }
    /// Each call returns another position, in whichever tank.
    engine::Vector2 NewPosition(const LampList&, const VesselShape&) const override {
        const auto number = float(positionCount_++);
        return {100 * number, 17 * number};
    }

private:
    mutable int positionCount_ = 0;
};

}
