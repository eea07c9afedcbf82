#pragma once
#include "water/WaterBody.h"

namespace game {

/// A vessel for tests, whose size can change.
struct TestVessel final : VesselSize {
    explicit TestVessel(float litres = 100) : VesselSize(litres) {}
    TestVessel(const TestVessel&) = delete;
    float& litres = litres_;
    float& floorArea = floorArea_;
};

}
