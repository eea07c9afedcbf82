#pragma once

namespace game {

class VesselShape;

/// How the content wants the sizes of a tank: what of them is shown to the player.
class ITankShapeDefinition {
public:
    /// Few (0), some (1) or many (2) decimals.
    virtual int VolumePrecision(const VesselShape& shape) const = 0;
    virtual int LengthPrecision(const VesselShape& shape) const = 0;
    /// The litres and centimetres that stand for the exact ones.
    virtual float ShowVolume(float litres, const VesselShape& shape) const = 0;
    virtual float ShowLength(float centimetres, const VesselShape& shape) const = 0;

protected:
    ~ITankShapeDefinition() = default;
};

}
