#pragma once
#include "geometry/hull/BuildHullMesh.h"

namespace game {

/// The triangles of a mesh that a collider is fitted to, in the order in which they were selected.
class SelectionGeometry {
public:
    using Triangle = std::array<engine::Vector3, 3>;

    /// Triangle t of the selection has the entries 3t, 3t + 1 and 3t + 2 of `triangles`, which are indices of `vertices`.
    /// Throws IndexError for a triangle or a vertex that doesn't exist, and ArgumentError for one whose position is not finite.
    SelectionGeometry(std::span<const int> selection, std::span<const engine::Vector3> vertices, std::span<const std::int32_t> triangles);

    bool IsEmpty() const { return triangles_.empty(); }
    const std::vector<Triangle>& Triangles() const { return triangles_; }
    /// The position of each vertex that is used, once.
    const std::vector<engine::Vector3>& Points() const { return points_; }
    /// Returns the points without those that lie closer than 0.0001 to an earlier one.
    std::vector<engine::Vector3> UniquePoints() const;

    /// Throws ArgumentError when the selection spans no volume, which is common.
    HullTriangles BuildHull() const;

    /// Returns the mean direction that the triangles face, whatever their size, with length 1. Up when they cancel out.
    engine::Vector3 MeanFaceNormal() const;
    /// Returns the direction along an axis that is closest to that.
    engine::Vector3 MeanFaceAxis() const;

    /// Returns a normal of the triangle whose length is the sine of the angle at its first corner. Zero without area.
    static engine::Vector3 FaceNormal(const Triangle& triangle);

private:
    std::vector<Triangle> triangles_;
    std::vector<engine::Vector3> points_;
};

}
