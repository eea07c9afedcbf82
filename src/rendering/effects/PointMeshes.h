#pragma once
#include "engine/assets/Mesh.h"

namespace game {

/// A triangle for each of many points, without a place: vertex `n` of all lies at (n, 1, 2), and a shader places it by its number.
struct PointMeshes {
    /// The vertices of one mesh, so that 16-bit indices reach them.
    static constexpr int MaxVertices = 65535;
    /// Beyond this, floats no longer tell neighbouring vertices apart.
    static constexpr int MaxPoints = (1 << 24) / 3;

    int points = 0;
    std::vector<Ref<engine::Mesh>> meshes;

    /// Replaces the meshes if the number has changed.
    void SetPoints(int count);
};

}
