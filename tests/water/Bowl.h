#pragma once
#include "water/WaterBody.h"

namespace game {

/// A vessel for tests, whose size can change.
struct Bowl final : VesselSize {
    explicit Bowl(float litres = 100) : VesselSize(litres) {}
    Bowl(const Bowl&) = delete;
    float& litres = litres_;
    float& floorArea = floorArea_;
};

}
