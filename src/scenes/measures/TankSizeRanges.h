#pragma once
#include "tank/definition/TankShapeDefinition.h"

namespace game {

/// The shape of the game's tanks: a box that fits on the stand of its room. Volumes are shown in whole litres, lengths in tenths.
class TankSizeRanges final : public TankShapeDefinition {
public:
    TankShapeKind Kind() const override { return TankShapeKind::Box; }
    float SizeStep() const override { return 4; }
    BoxDimensions DefaultBox(const RoomData*) const override { return {.length = 60, .width = 40, .height = 40}; }
    BoxLimits LimitsOfBox(const RoomData* room) const override;
    CylinderDimensions DefaultCylinder() const override { return {.diameter = 40, .height = 40}; }

    int VolumePrecision(const VesselShape&) const override { return 0; }
    int LengthPrecision(const VesselShape&) const override { return 0; }
    /// Halves go to the even neighbour.
    float ShowVolume(float litres, const VesselShape&) const override;
    /// Truncates.
    float ShowLength(float centimetres, const VesselShape&) const override;
};

}
