#pragma once
#include "engine/physics/bullet/Geometry.h"
#include <vector>

namespace engine::bullet {

/// A terrain's shape. Its corner is at the origin of the collider's object.
class HeightField : public Geometry {
public:
    /// `heights` are fractions of the size's height, in rows along x.
    HeightField(std::span<const float> heights, int resolution, const btVector3& size);

    /// Returns how far a point in the object's frame is below the surface; nothing if it isn't, or lies more than a cell beyond the rim.
    std::optional<btScalar> DepthOf(const btVector3& point) const;

private:
    std::vector<btScalar> heights_;   ///< the shape keeps no copy
    const int resolution_;
    const btVector3 size_;
};

}
