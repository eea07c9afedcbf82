#pragma once
#include "api/ITankShapeDefinition.h"
#include "base/Ranges.h"
#include "base/Ref.h"
#include "tank/shape/TankShape.h"

namespace game {

/// The measures that the player may give a box, in centimetres.
struct BoxLimits {
    FloatRange length, width, height;
    bool operator==(const BoxLimits&) const = default;
};

/// The shape of the tanks of one catalogue entry.
class TankShapeDefinition : public virtual Shared, public ITankShapeDefinition {
public:
    /// The kind of shape that a new tank has.
    virtual TankShapeKind Kind() const = 0;
    /// The kinds that the player may choose from.
    virtual std::vector<TankShapeKind> AllowedKinds() const { return {Kind()}; }
    /// The step in which the player changes a measure, in centimetres.
    virtual float SizeStep() const { return 1; }

    // `room` is the room that the tank stands in, or null.
    virtual BoxDimensions DefaultBox(const RoomData* room) const = 0;
    /// Unless it is overridden, only the default box is allowed.
    virtual BoxLimits LimitsOfBox(const RoomData* room) const {
        const auto [length, width, height] = DefaultBox(room);
        return {.length = {length, length}, .width = {width, width}, .height = {height, height}};
    }
    virtual CylinderDimensions DefaultCylinder() const = 0;
};

}
