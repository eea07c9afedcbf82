#pragma once

namespace game {

/// The sizes of a vessel that the water needs. Nothing is virtual, because every process reads them in every step.
class VesselSize {
public:
    float Litres() const { return litres_; }
    /// In square metres; also the area of the water's surface. 1 if the vessel has only a volume.
    float FloorArea() const { return floorArea_; }

protected:
    explicit VesselSize(float litres) : litres_(litres) {}
    ~VesselSize() = default;

    float litres_;
    float floorArea_ = 1;
};

}
