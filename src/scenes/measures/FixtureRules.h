#pragma once
#include "tank/lighting/TankLightingDefinition.h"

namespace game {

/// Where round lamps fit over a tank, and their limits. Only a box takes lamps. A new lamp copies the values of the last one.
class FixtureRules final : public ILampListDefinition {
public:
    static constexpr int MaxLamps = 4;

    /// Returns whether one more lamp fits there: over the water, and clear of the others. Lamps may touch.
    static bool CanPlace(const LampList& lamps, const VesselShape& shape, float radius, const engine::Vector2& position);
    /// Returns the largest radius that the lamp at `index` can have where it is; it may be below the minimum.
    static float LargestRadius(const LampList& lamps, const VesselShape& shape, int index);

    FloatRange LevelRange(const LampList&, const VesselShape&) const override { return ranges::Unit; }
    FloatRange RadiusRange(const LampList&, const VesselShape& shape) const override;
    FloatRange ConeAngleRange(const LampList&, const VesselShape&) const override { return {0, 85}; }
    FloatRange IntensityRange(const LampList&, const VesselShape&) const override { return ranges::Unit; }
    IntRange LampCountRange(const LampList&, const VesselShape&) const override { return {0, MaxLamps}; }
    ColourMapping ColourFilter() const override { return ColourMapping::FromBrightness(1); }

    float DefaultLevel(const VesselShape&) const override { return 0.25f; }
    int DefaultLampCount(const LampList&, const VesselShape&) const override { return 0; }

    float NewRadius(const LampList& lamps, const VesselShape& shape) const override;
    float NewConeAngle(const LampList& lamps, const VesselShape&) const override;
    engine::Color32 NewColour(const LampList& lamps, const VesselShape&) const override;
    float NewIntensity(const LampList& lamps, const VesselShape&) const override;
    /// Returns the first free spot of the centre and the four corners, or the centre if none is free.
    engine::Vector2 NewPosition(const LampList& lamps, const VesselShape& shape) const override;
    bool HasRoomAt(const LampList& lamps, const VesselShape& shape, const engine::Vector2& position, float radius) const override {
        return CanPlace(lamps, shape, radius, position);
    }
};

}
