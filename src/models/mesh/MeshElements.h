#pragma once
#include "engine/math/Vector.h"
#include <array>
#include <vector>

// What a `QuadMesh` is made of. Elements name each other by their indices in its arrays.

namespace game {

/// Noise and smoothing leave a locked coordinate alone.
struct LockedAxes {
    bool x = false;
    bool y = false;
    bool z = false;

    bool operator==(const LockedAxes&) const = default;
};

struct QuadVertex {
    engine::Vector3 position;
    /// Where the vertex lies while textures are projected onto it. It is not bent or twisted, so that a grain follows the bends.
    engine::Vector3 secondPosition = position;
    engine::Vector3 data = {};   ///< for the recipe's own use; subdivision blends it
    LockedAxes locks = {};
    /// The means of the unit normals of its faces, so a little shorter than 1. See `QuadMesh::RecalculateNormals`.
    engine::Vector3 normal = {};
    engine::Vector3 secondNormal = {};

    bool operator==(const QuadVertex&) const = default;
};

struct MeshEdge {
    int a = 0;
    int b = 0;

    bool Touches(int vertex) const { return a == vertex || b == vertex; }
    /// Equal for both directions.
    std::uint64_t Key() const { return std::uint64_t(std::min(a, b)) << 32 | std::uint32_t(std::max(a, b)); }
    bool operator==(const MeshEdge& other) const { return Key() == other.Key(); }
};

/// Four vertices, clockwise as seen from outside.
using QuadCorners = std::array<int, 4>;

struct QuadFace {
    static constexpr int NoGroup = -1;

    std::array<int, 4> edges{};   ///< edge i joins the corners i and i + 1, in either direction
    QuadCorners corners{};
    int group = NoGroup;

    bool operator==(const QuadFace&) const = default;
};

/// The faces of one collider. It holds their corners, so it stays as coarse as it is when the mesh is subdivided without it.
struct FaceGroup {
    std::vector<QuadCorners> entries;

    bool operator==(const FaceGroup&) const = default;
};

}
