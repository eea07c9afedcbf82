/*
 * Finds the sphere whose surface passes through one to four given points. Through picks the
 * formula by their number, FromOffset turns a degenerate result into nothing, and Rounded leads
 * back to single precision.
 */
#include "geometry/fitting/PreciseSphere.h"

namespace game {

namespace {

/// Returns the sphere through `point` whose centre lies that way from it, or nothing when the way is not finite.
std::optional<PreciseSphere> FromOffset(const Vector3D& point, const Vector3D& toCentre) {
    // Points in a line or a plane make the callers divide by zero, and the infinity or NaN shows
    // up here.
    auto squaredRadius = toCentre.SquaredNorm();
    if (!std::isfinite(squaredRadius)) return {};
    return PreciseSphere{point + toCentre, squaredRadius};
}

}

std::optional<PreciseSphere> PreciseSphere::FromTriangle(const Vector3D& a, const Vector3D& b, const Vector3D& c) {
    auto toA = a - c;
    auto toB = b - c;
    auto normal = toA.Cross(toB);
    // This is the way from `c` to the centre: (2, 0, 0), (0, 2, 0) and the origin give (32, 32, 0)
    // / 32, hence (1, 1, 0).
    return FromOffset(c, (toB.Cross(normal) * toA.SquaredNorm() + normal.Cross(toA) * toB.SquaredNorm()) / (2 * normal.SquaredNorm()));
}

std::optional<PreciseSphere> PreciseSphere::FromTetrahedron(const Vector3D& a, const Vector3D& b, const Vector3D& c, const Vector3D& d) {
    auto toA = a - d;
    auto toB = b - d;
    auto toC = c - d;
    auto sum = toB.Cross(toC) * toA.SquaredNorm() + toC.Cross(toA) * toB.SquaredNorm() + toA.Cross(toB) * toC.SquaredNorm();
    return FromOffset(d, sum / (2 * toA.Dot(toB.Cross(toC))));
}

std::optional<PreciseSphere> PreciseSphere::Through(std::span<const Vector3D> points) {
    switch (points.size()) {
        case 1: return FromPoint(points[0]);
        case 2: return FromDiameter(points[0], points[1]);
        case 3: return FromTriangle(points[0], points[1], points[2]);
        case 4: return FromTetrahedron(points[0], points[1], points[2], points[3]);
        default: throw ArgumentRangeError("A sphere is given by one to four points.");
    }
}

SphereShape PreciseSphere::Rounded() const {
    engine::Vector3 rounded(centre);
    // By the triangle inequality, a point is at most its old distance plus the shift away from the
    // moved centre.
    return {rounded, float(std::sqrt(squaredRadius) + centre.Distance(Vector3D(rounded)))};
}

}
