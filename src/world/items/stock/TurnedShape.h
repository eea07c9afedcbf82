#pragma once
#include "engine/assets/Mesh.h"
#include "engine/assets/Texture.h"
#include <optional>

namespace game {

/// A pair of handles, each an arc of a ring that stands upright beside the body.
struct TurnedHandles {
    engine::Vector2 centre;   ///< the ring's distance from the axis, and its height
    engine::Vector2 radii;
    float thickness = 0;
    float textureV = 0;   ///< the band of the body's texture that they take their look from
};

/// A body that is turned about y, as on a potter's wheel. Its texture's u runs around it, and v along its profile.
struct TurnedShape {
    /// Radius and height of points that a smooth curve passes at even steps of v: from the axis at the bottom, up the outside, and
    /// back to the axis.
    std::span<const engine::Vector2> profile;
    /// The stretches of v, from x to y, that each get one convex collider.
    std::span<const engine::Vector2> hulls;
    std::optional<TurnedHandles> handles = {};
    /// Whatever lies further than `frillStart` from the axis waves up and down, at the rim by `frillHeight`.
    float frillStart = 0;
    float frillHeight = 0;
    /// Beyond this v the vertices are red, so that dressing grows there.
    float paintedFrom = 2;

    engine::Vector3 PointAt(float u, float v) const;
    /// The mesh has `sides` quads around, and as many along the profile.
    Ref<engine::Mesh> BuildMesh(int sides) const;
    std::vector<Ref<engine::Mesh>> BuildColliderMeshes() const;
    /// Returns its shaded outline, seen from the side.
    Ref<engine::Texture> PaintIcon(int size, const engine::Color& colour) const;
};

}
