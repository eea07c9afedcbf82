#pragma once
#include "engine/assets/Texture2D.h"
#include <functional>
#include <vector>

namespace game {

/// Draws a small picture from rounded shapes, each over the earlier ones and lit from the upper left.
/// Coordinates run from 0 to 100, with y upwards. What no shape covers stays transparent.
class SignCanvas {
public:
    using Point = engine::Vector2;

    /// From the lower left to the upper right corner.
    void Box(Point from, Point to, float rounding, const engine::Color& colour);
    void Disc(Point centre, float radius, const engine::Color& colour);
    void Ring(Point centre, float radius, float halfWidth, const engine::Color& colour);
    /// A stroke with round ends, whose radius changes evenly from the first to the second.
    void Taper(Point from, Point to, float firstRadius, float secondRadius, const engine::Color& colour);
    void Line(Point from, Point to, float radius, const engine::Color& colour) { Taper(from, to, radius, radius, colour); }

    Ref<engine::Texture2D> Paint(int size) const;

private:
    struct Shape {
        std::function<float(Point)> distance;   ///< to the outline; negative inside
        float bevel;                            ///< the width of the rim that catches light and shade
        engine::Color colour;
        float bottom, top;
    };

    std::vector<Shape> shapes_;
};

}
