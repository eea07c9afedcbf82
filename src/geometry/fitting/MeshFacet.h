#pragma once
#include "engine/math/Vector.h"

namespace game {

/// What counts of a triangle when its mesh is searched for the directions that it faces.
struct MeshFacet {
    engine::Vector3 normal;   ///< of length 1, or zero for a triangle without area; grouping may reverse it
    float area = 0;
    engine::Vector3 centroid;

    MeshFacet(const engine::Vector3& a, const engine::Vector3& b, const engine::Vector3& c) : centroid((a + b + c) / 3) {
        auto cross = engine::Vector3::Cross(b - a, c - a);
        normal = cross.Normalized();
        area = cross.Magnitude() / 2;
    }
};

}
