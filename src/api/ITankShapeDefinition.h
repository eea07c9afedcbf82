#pragma once

namespace game {

class VesselShape;

/// Defines how the sizes of a tank are rounded for display.
class ITankShapeDefinition {
public:
    /// Returns the precision level: few (0), some (1) or many (2) decimals.
    virtual int VolumePrecision(const VesselShape& shape) const = 0;
    virtual int LengthPrecision(const VesselShape& shape) const = 0;
    /// Returns the value to show in place of the exact litres or centimetres.
    virtual float ShowVolume(float litres, const VesselShape& shape) const = 0;
    virtual float ShowLength(float centimetres, const VesselShape& shape) const = 0;

protected:
    ~ITankShapeDefinition() = default;
};

}
