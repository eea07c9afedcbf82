#pragma once
#include "geometry/fitting/SphereShape.h"
#include "geometry/hull/Vector3D.h"
#include <optional>
#include <span>

namespace game {

/// A sphere in double precision, which tells points on its surface from points outside.
struct PreciseSphere {
    Vector3D centre;
    double squaredRadius = 0;

    static PreciseSphere FromPoint(const Vector3D& point) { return {point, 0}; }
    static PreciseSphere FromDiameter(const Vector3D& a, const Vector3D& b) { return {(a + b) / 2, a.SquaredDistance(b) / 4}; }
    /// Returns the smallest sphere through the points, or nothing when they lie in a line.
    static std::optional<PreciseSphere> FromTriangle(const Vector3D& a, const Vector3D& b, const Vector3D& c);
    /// Returns nothing when the points lie in a plane.
    static std::optional<PreciseSphere> FromTetrahedron(const Vector3D& a, const Vector3D& b, const Vector3D& c, const Vector3D& d);
    /// Returns the smallest sphere through one to four points, or nothing as above.
    static std::optional<PreciseSphere> Through(std::span<const Vector3D> points);

    /// Up to 0.05 % of the radius outside counts as inside.
    bool ContainsLoose(const Vector3D& point) const { return centre.SquaredDistance(point) <= squaredRadius * 1.001; }
    /// Allows only for rounding.
    bool Contains(const Vector3D& point) const { return centre.SquaredDistance(point) <= squaredRadius * (1 + 1e-9); }
    /// Adds to the radius by how much rounding moves the centre.
    SphereShape Rounded() const;
};

}
