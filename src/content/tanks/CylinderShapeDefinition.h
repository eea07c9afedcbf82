#pragma once
#include "tank/definition/RangeSettings.h"
#include "tank/definition/TankShapeDefinition.h"
#include <cmath>

namespace game {

/// The shape of a kind of tank that is a cylinder. Sizes are shown cut off after the tenths.
class CylinderShapeDefinition final : public TankShapeDefinition {
public:
    /// The first of the measures is the diameter, the second the height.
    CylinderShapeDefinition(const RangeSettings& measures, std::vector<TankShapeKind> allowedKinds)
        : measures_(measures), allowedKinds_(std::move(allowedKinds)) {}

    TankShapeKind Kind() const override { return TankShapeKind::Cylinder; }
    std::vector<TankShapeKind> AllowedKinds() const override { return allowedKinds_; }
    CylinderDimensions DefaultCylinder() const override { return {.diameter = measures_.firstValue, .height = measures_.secondValue}; }
    /// `DefaultBox` and `LimitsOfBox` describe the box around the cylinder.
    BoxDimensions DefaultBox(const RoomData*) const override { return {measures_.firstValue, measures_.firstValue, measures_.secondValue}; }
    BoxLimits LimitsOfBox(const RoomData*) const override { return {measures_.firstRange, measures_.firstRange, measures_.secondRange}; }

    int VolumePrecision(const VesselShape&) const override { return 0; }
    int LengthPrecision(const VesselShape&) const override { return 0; }
    float ShowVolume(float litres, const VesselShape&) const override { return TruncateTenths(litres); }
    float ShowLength(float centimetres, const VesselShape&) const override { return TruncateTenths(centimetres); }

private:
    static float TruncateTenths(float value) { return std::trunc(value * 10) / 10; }

    RangeSettings measures_;
    std::vector<TankShapeKind> allowedKinds_;
};

}
