#pragma once
#include "engine/math/Color.h"
#include <vector>

namespace engine {

/// Collects the lines that are drawn as a debugging aid while it exists. Without a collector they are dropped. Main thread only.
class DebugLines {
public:
    struct Line {
        Vector3 from;
        Vector3 to;
        Color colour;
    };

    DebugLines();
    DebugLines(const DebugLines&) = delete;
    DebugLines& operator=(const DebugLines&) = delete;
    ~DebugLines();

    static void Draw(const Line& line);
    /// Draws the twelve edges of a box.
    static void DrawBox(const Vector3& centre, const Vector3& extents, const Color& colour);
    /// Draws a circle around each axis.
    static void DrawSphere(const Vector3& centre, float radius, const Color& colour);
    const std::vector<Line>& Lines() const { return lines_; }

private:
    static DebugLines* current_;
    DebugLines* outer_;
    std::vector<Line> lines_;
};

}
