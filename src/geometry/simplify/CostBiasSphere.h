#pragma once
#include "engine/scene/Transform.h"

namespace game {

/// A region in the world whose vertices are worth more or less than others when a mesh is simplified.
struct CostBiasSphere {
    bool placed = false;   ///< set by `PlaceAt`
    engine::Vector3 position;
    engine::Vector3 rotation;   ///< in degrees
    /// The region is a sphere of diameter 1, scaled by this.
    engine::Vector3 scale = engine::Vector3::one;
    /// Added to the curvature of the vertices inside: more keeps the detail longer, less than 0 removes it sooner.
    float bias = 0;

    bool operator==(const CostBiasSphere&) const = default;
    /// Places a region of size 1 above the transform, turned like it.
    void PlaceAt(const engine::Transform& transform, float newBias);
};

/// Returns the bias at each world position: that of the last sphere around it, or 0. A sphere of size 0 has no inside.
std::vector<float> BiasesAt(std::span<const engine::Vector3> worldPositions, std::span<const CostBiasSphere> spheres);

}
