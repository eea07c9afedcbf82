#pragma once

namespace game {

/// What the water feels of its vessel. Every process asks for it in every step, so that nothing here is virtual.
class VesselSize {
public:
    float Litres() const { return litres_; }
    /// In square metres, as large as the water's surface. 1 where only the volume is known.
    float FloorArea() const { return floorArea_; }

protected:
    explicit VesselSize(float litres) : litres_(litres) {}
    ~VesselSize() = default;

    float litres_;
    float floorArea_ = 1;
};

}
