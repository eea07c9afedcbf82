#pragma once
#include "engine/math/Matrix4x4.h"
#include "engine/math/Shapes.h"
#include <array>

namespace engine {

/// The part of the world that a matrix maps into -1 to 1 on every axis.
class Frustum {
public:
    explicit Frustum(const Matrix4x4& worldToClip) {
        for (int axis = 0; axis < 3; ++axis) {
            planes_[std::size_t(2 * axis)] = worldToClip.GetRow(3) + worldToClip.GetRow(axis);
            planes_[std::size_t(2 * axis + 1)] = worldToClip.GetRow(3) - worldToClip.GetRow(axis);
        }
    }

    /// May also be true for a box just outside an edge. False when the bounds or the matrix contain NaN.
    bool Intersects(const Bounds& bounds) const {
        return std::all_of(planes_.begin(), planes_.end(), [&](const Vector4& plane) {
            auto reach = Vector3::Dot({std::abs(plane.x), std::abs(plane.y), std::abs(plane.z)}, bounds.extents);
            return Vector3::Dot(Vector3(plane), bounds.center) + plane.w + reach >= 0;
        });
    }

private:
    std::array<Vector4, 6> planes_;   ///< positive inside; not normalised
};

}
