#pragma once
#include "api/ITankShapeDefinition.h"
#include "base/Ref.h"
#include "tank/shape/TankShape.h"

namespace game {

/// The shape of the tanks of one catalogue entry.
class TankShapeDefinition : public virtual Shared, public ITankShapeDefinition {
public:
    /// The kind of shape that a new tank has.
    virtual TankShapeKind Kind() const = 0;
    /// `room` is the room that the tank stands in, or null.
    virtual BoxDimensions DefaultBox(const RoomData* room) const = 0;
    virtual CylinderDimensions DefaultCylinder() const = 0;
};

}
