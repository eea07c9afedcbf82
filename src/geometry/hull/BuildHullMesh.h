#pragma once
#include "engine/assets/Mesh.h"
#include "geometry/hull/Vector3D.h"

namespace game {

/// A convex collider should have no more triangles than this.
inline constexpr int MaxHullTriangles = 255;

/// Returns the convex hull of the points as a mesh of positions and triangles.
/// Logs an error and returns an empty reference when they span no volume. A hull above `MaxHullTriangles` is logged, and returned.
Ref<engine::Mesh> BuildHullMesh(std::span<const Vector3D> points);

}
