#pragma once
#include "geometry/Segment2.h"

namespace game {

/// A tube that swells the underside of the body: the mesh's second blend shape.
struct BodyBulge {
    Segment2 segment;       ///< the tube's axis, in the side view
    engine::Vector2 size;   ///< x is the radius in the side view, y the depth across the body

    /// The factor is clamped to 0 to 1.
    static BodyBulge Blend(const BodyBulge& first, const BodyBulge& second, float t);
};

}
