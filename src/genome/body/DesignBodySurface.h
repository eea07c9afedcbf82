#pragma once
#include "genome/body/BodySurface.h"

namespace game {

/// The body that a design's side, top and section outlines describe. It reads them in every call.
/// Queries that need a cross-section throw `NullReferenceError` when the design has no section outline.
class DesignBodySurface : public BodySurface {
public:
    using BodySurface::BodySurface;
    using BodySurface::LevelAtPoint;

    MeshVertex VertexAtLevel(float x, float level) const override;
    /// Crosses the outlines only once for the whole ring.
    std::vector<MeshVertex> VerticesAtLevels(float x, std::span<const float> levels) const override;
    float LevelAtPoint(const Vector2& point) const override;
    float LevelAt(float x, float z, LevelChoice choice) const override;

    /// Returns the z of the body's widest place at x, times `scale.x`; 0 on the back and belly lines.
    float HalfWidthScaled(float x, float level, const Vector2& scale) const;
};

}
