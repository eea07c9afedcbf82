#pragma once
#include "engine/assets/Mesh.h"
#include "geometry/hull/Vector3D.h"

namespace game {

/// A convex collider should have no more triangles than this.
inline constexpr int MaxHullTriangles = 255;

/// A convex hull as meshes store it.
struct HullTriangles {
    std::vector<engine::Vector3> vertices;
    std::vector<std::int32_t> indices;
};

/// Throws ArgumentError when the points span no volume, which is common, and for one that is not finite.
HullTriangles BuildHullTriangles(std::span<const Vector3D> points);

/// Returns the convex hull of the points as a mesh of positions and triangles.
/// Logs an error and returns an empty reference when they span no volume. A hull above `MaxHullTriangles` is logged, and returned.
Ref<engine::Mesh> BuildHullMesh(std::span<const Vector3D> points);

}
