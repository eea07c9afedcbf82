#pragma once
#include "engine/math/Quaternion.h"
#include "genome/AtlasRect.h"
#include "genome/skin/MarkingPattern.h"
#include <optional>

namespace game {

/// Where the eyeball lies and looks.
struct EyePose {
    engine::Vector3 centre;
    engine::Vector3 axis;          ///< out of the body, with length 1
    engine::Quaternion rotation;   ///< looks against the axis
    float capAngle = 0;            ///< radians across the visible cap

    /// The centre with y upwards, as the creature's bones need it.
    engine::Vector3 AttachPoint() const { return {centre.x, -centre.y, centre.z}; }
};

/// A cap of a sphere, in a socket of the body or on the tip of an eye stalk. `EyeGenerator` places and meshes it.
struct Eye {
    float x = 0;   ///< in the side view
    float y = 0;
    float radius = 0;         ///< of the rim
    float sphereRadius = 0;   ///< of the eyeball; the larger, the flatter the eye
    float sink = 0;           ///< pushes the eyeball deeper into the body
    MarkingPattern materialSlot{SurfaceCode::Eye};
    AtlasRect region;
    std::optional<EyePose> pose;   ///< empty until it is placed; reset it to have it placed again

    engine::Rect GetBounds() const { return {x - radius, y - radius, 2 * radius, 2 * radius}; }
    /// Raises the eyeball's radius to that of the rim, and marks the pattern as the eye's.
    void Relink();
};

}
