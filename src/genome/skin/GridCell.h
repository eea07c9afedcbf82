#pragma once
#include "geometry/Segment2.h"
#include <span>

namespace game {

/// A straight edge between two points of a `DesignGrid`.
struct GridEdge {
    int startIndex = 0;
    int endIndex = 0;
    Segment2 segment;

    /// Throws `IndexError` for an index outside the points.
    static GridEdge Create(int startIndex, int endIndex, std::span<const engine::Vector2> points);
    /// Identifies an edge in a grid of fewer than 100 points.
    static constexpr int Key(int startIndex, int endIndex) { return startIndex + endIndex * 100; }

    engine::Vector2 Start() const { return segment.a; }
    engine::Vector2 End() const { return segment.b; }
    engine::Vector2 Direction() const { return segment.Delta().Normalized(); }
    /// t runs from the end with the smaller x to the other, and is clamped.
    float YAt(float t) const { return t >= 1 ? segment.RightEnd().y : engine::Mathf::Lerp(segment.LeftEnd().y, segment.RightEnd().y, t); }
    /// t runs from the end with the smaller y to the other, and is clamped.
    float XAt(float t) const { return t >= 1 ? segment.HighEnd().x : engine::Mathf::Lerp(segment.LowEnd().x, segment.HighEnd().x, t); }
};

/// A quadrilateral of a `DesignGrid`. "Bottom" and "lower" mean the smaller y, which is towards the fish's back.
struct GridCell {
    GridEdge front;
    GridEdge rear;
    GridEdge bottom;
    GridEdge top;
    engine::Vector2 min;   ///< of the cell's box
    engine::Vector2 max;

    static GridCell Create(int lowerFront, int upperFront, int lowerRear, int upperRear, std::span<const engine::Vector2> points);
    /// u runs from front to rear and v from bottom to top. Neither is clamped.
    engine::Vector2 PointAt(float u, float v) const;
};

}
