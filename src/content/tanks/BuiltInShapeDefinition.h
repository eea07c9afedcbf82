#pragma once
#include "tank/definition/TankShapeDefinition.h"

namespace game {

/// The shape of the built-in tanks: a box, which is smaller in the room named 1. Sizes are shown to the nearest tenth.
class BuiltInShapeDefinition final : public TankShapeDefinition {
public:
    TankShapeKind Kind() const override { return TankShapeKind::Box; }
    std::vector<TankShapeKind> AllowedKinds() const override { return {TankShapeKind::Cylinder, TankShapeKind::Box}; }
    float SizeStep() const override { return 1.5f; }

    BoxDimensions DefaultBox(const RoomData* room) const override;
    BoxLimits LimitsOfBox(const RoomData* room) const override;
    /// Returns the largest cylinder that fits into the default box.
    CylinderDimensions DefaultCylinder() const override;

    int VolumePrecision(const VesselShape&) const override { return 0; }
    int LengthPrecision(const VesselShape&) const override { return 0; }
    float ShowVolume(float litres, const VesselShape&) const override;
    float ShowLength(float centimetres, const VesselShape&) const override;
};

}
