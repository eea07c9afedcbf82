#pragma once
#include "engine/math/Vector.h"
#include <string>

namespace game {

/// A vertex of a fish while its mesh is being built.
struct MeshVertex {
    /// In design space, where y points down.
    engine::Vector3 position;
    /// Already as the finished mesh has it, with y pointing up.
    engine::Vector3 normal;
    /// The place in the skin's atlas.
    engine::Vector2 uv;
    /// The place in the side view of the whole design.
    engine::Vector2 uv2;

    bool operator==(const MeshVertex&) const = default;

    /// Blends every field and normalises the normal; t is clamped.
    static MeshVertex Lerp(const MeshVertex& a, const MeshVertex& b, float t);
    std::string ToText() const;
};

}
