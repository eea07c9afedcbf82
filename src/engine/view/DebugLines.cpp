/*
 * Gathers debugging lines in the innermost living collector. A new collector takes over from the
 * former one and hands back to it when destroyed, so they must end in reverse order of creation.
 * Boxes and spheres are split into single lines, which all go through `Draw`.
 */
#include "engine/view/DebugLines.h"
#include "engine/math/Mathf.h"
#include <utility>

namespace engine {

DebugLines* DebugLines::current_ = nullptr;

DebugLines::DebugLines() : outer_(std::exchange(current_, this)) {}
DebugLines::~DebugLines() { current_ = outer_; }

void DebugLines::DrawBox(const Vector3& centre, const Vector3& extents, const Color& colour) {
    // The extents are half sizes: an extent of 1 gives edges of length 2.
    const Vector3 axes[]{{extents.x, 0, 0}, {0, extents.y, 0}, {0, 0, extents.z}};
    for (int axis = 0; axis < 3; ++axis) {
        auto& first = axes[(axis + 1) % 3];
        auto& second = axes[(axis + 2) % 3];
        for (auto edge : {first + second, first - second, second - first, -first - second})
            Draw({centre + edge - axes[axis], centre + edge + axes[axis], colour});
    }
}

void DebugLines::DrawSphere(const Vector3& centre, float radius, const Color& colour) {
    constexpr int Sides = 32;
    const Vector3 axes[]{{radius, 0, 0}, {0, radius, 0}, {0, 0, radius}};
    for (int axis = 0; axis < 3; ++axis) {
        auto pointAt = [&](int side) {
            auto angle = float(side) / Sides * 2 * Mathf::PI;
            return centre + axes[(axis + 1) % 3] * std::cos(angle) + axes[(axis + 2) % 3] * std::sin(angle);
        };
        // Side 32 is a full turn, so the last line closes the circle.
        for (int side = 0; side < Sides; ++side) Draw({pointAt(side), pointAt(side + 1), colour});
    }
}

void DebugLines::Draw(const Line& line) {
    if (current_) current_->lines_.push_back(line);
}

}
