#pragma once

namespace game {

/// The sizes of a vessel that the water needs. Nothing is virtual, because every process reads them in every step.
class VesselSize {
public:
    float Litres() const { return litres_; }
    /// In square metres; also the area of the water's surface. 1 if the vessel has only a volume.
    float FloorArea() const { return floorArea_; }
    // In centimetres; 0 if the vessel has only a volume
    float Width() const { return width_; }   ///< the diameter of a cylinder
    float Depth() const { return depth_; }
    float Height() const { return height_; }

protected:
    explicit VesselSize(float litres) : litres_(litres) {}
    ~VesselSize() = default;

    float litres_;
    float floorArea_ = 1;
    float width_ = 0, depth_ = 0, height_ = 0;
};

}
