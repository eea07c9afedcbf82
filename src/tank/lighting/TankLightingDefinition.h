#pragma once
#include "base/Ranges.h"
#include "base/Ref.h"
#include "core/values/ColourMapping.h"
#include "engine/math/Vector.h"
#include "tank/lighting/LightingKind.h"

namespace game {

class LampList;
class VesselShape;

/// The limits and the first values of a tank's bar light.
struct BarLightDefinition {
    FloatRange levelRange;
    ColourMapping colourFilter;   ///< colours that it doesn't accept are refused
    float defaultLevel = 0;
    engine::Color32 defaultColour;
    bool operator==(const BarLightDefinition&) const = default;
};

/// The limits and the first values of a tank's lamps. They may depend on the tank's shape and on the lamps that it has already.
class ILampListDefinition : public virtual Shared {
public:
    virtual FloatRange LevelRange(const LampList& lamps, const VesselShape& shape) const = 0;
    virtual FloatRange RadiusRange(const LampList& lamps, const VesselShape& shape) const = 0;
    virtual FloatRange ConeAngleRange(const LampList& lamps, const VesselShape& shape) const = 0;
    virtual FloatRange IntensityRange(const LampList& lamps, const VesselShape& shape) const = 0;
    /// No tank gets more than `LampListSnapshot::MaxLamps`, whatever the maximum is.
    virtual IntRange LampCountRange(const LampList& lamps, const VesselShape& shape) const = 0;
    /// The colours that are offered for a lamp. Unlike the bar light, a lamp takes any other colour too.
    virtual ColourMapping ColourFilter() const = 0;

    virtual float DefaultLevel(const VesselShape& shape) const = 0;
    virtual int DefaultLampCount(const LampList& lamps, const VesselShape& shape) const = 0;

    // The values of the next new lamp, each asked once and in this order
    virtual float NewRadius(const LampList& lamps, const VesselShape& shape) const = 0;
    virtual float NewConeAngle(const LampList& lamps, const VesselShape& shape) const = 0;
    virtual engine::Color32 NewColour(const LampList& lamps, const VesselShape& shape) const = 0;
    virtual float NewIntensity(const LampList& lamps, const VesselShape& shape) const = 0;
    virtual engine::Vector2 NewPosition(const LampList& lamps, const VesselShape& shape) const = 0;
    /// Returns whether one more lamp fits there.
    virtual bool HasRoomAt(const LampList&, const VesselShape&, const engine::Vector2& /*position*/, float /*radius*/) const {
        return true;
    }
};

/// What a kind of tank says about its lighting.
struct TankLightingDefinition {
    Ref<ILampListDefinition> lamps;
    BarLightDefinition bar;
    LightingKind defaultKind = LightingKind::Bar;   ///< a new tank gets its default lamps only if this is Lamps
    LightingMode defaultMode = LightingMode::Standard;
};

}
