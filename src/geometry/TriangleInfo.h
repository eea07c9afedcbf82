#pragma once
#include "engine/math/Vector.h"

namespace game {

/// What scattering things over a surface keeps for each of its triangles.
struct TriangleInfo {
    float area = 0;
    float accumulatedDensity = 0;
    engine::Vector3 normal;

    bool operator==(const TriangleInfo&) const = default;
};

}
