#pragma once
#include "water/WaterBody.h"

namespace game {

/// A vessel for tests.
struct Bowl final : IVolumeSource {
    explicit Bowl(float litres = 100) : litres(litres) {}
    float Litres() const override { return litres; }
    float FloorArea() const override { return floorArea; }
    float litres;
    float floorArea = 1;
};

}
