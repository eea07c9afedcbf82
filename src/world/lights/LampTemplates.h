#pragma once
#include "engine/math/Vector.h"
#include <vector>

namespace game {

/// A small closed mesh that `MeshStamper` copies. Its z is up.
struct MeshTemplate {
    std::vector<engine::Vector3> vertices;
    std::vector<engine::Vector3> normals;
    std::vector<std::int32_t> triangles;
};

/// The pieces that all lamps are assembled from.
struct LampTemplates {
    /// Clamps onto the rim of a wall, which is at z = 0. Runs from y = -0.5 to 0.5.
    MeshTemplate rail;
    /// An arm that rises from the origin and bends towards +x. Only its far end lies beyond x = 3, so that it can be drawn out.
    MeshTemplate bracket;
    /// From z = 0 to 1.
    MeshTemplate post;
    /// A box, 0.5 wide and deep, from z = 0 to 1. The first four vertices are its underside.
    MeshTemplate panelTile;
    /// A quarter of a cylinder of radius 0.5, towards -x and +y, from z = 0 to 1.
    MeshTemplate panelCorner;

    static LampTemplates Create();
};

}
