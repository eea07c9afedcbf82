#pragma once
#include "engine/math/Shapes.h"
#include "world/dressing/DressingAnchor.h"
#include "world/dressing/DressingStroke.h"
#include <array>
#include <functional>
#include <optional>

namespace game {

/// Turns strokes of the brush into the anchors of one dressing on one part.
class AnchorPainter {
public:
    AnchorPainter(ScenePart& part, std::vector<DressingAnchor>& anchors) : part_(part), anchors_(anchors) {}

    /// If set, returns where the anchor for a point on the part's colliders goes.
    std::function<engine::Vector3(const engine::Vector3&)> landing;

    /// Casts at the part's colliders. A wide stroke is split, and casts its own ray only if that has added nothing.
    /// Returns whether an anchor was added.
    bool PaintAlongRay(const engine::Ray& ray, const DressingStroke& stroke);

    // The steps of a stroke. Points and directions are in the world.
    /// Returns the rays above, below, right and left of this one, as seen along `view`.
    static std::array<engine::Ray, 4> Split(const engine::Ray& ray, const engine::Vector3& view, float distance);
    /// Gives the stroke's values to the anchors at the point that face the same way. Returns whether there were any.
    bool Repaint(const engine::Vector3& point, const engine::Vector3& direction, const DressingStroke& stroke);
    /// Draws from `engine::Random`.
    static int DrawSeed();
    void Add(const engine::Vector3& point, const engine::Vector3& direction, const DressingStroke& stroke, int seed);

private:
    std::optional<engine::Vector3> NearestHit(const engine::Ray& ray) const;

    ScenePart& part_;
    std::vector<DressingAnchor>& anchors_;
};

}
