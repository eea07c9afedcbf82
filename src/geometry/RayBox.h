#pragma once
#include "engine/math/Shapes.h"
#include <algorithm>

namespace game {

/// Returns the distance at which the ray enters the box: 0 if it starts inside, nothing if it misses.
inline std::optional<float> EntryDistance(const engine::Ray& ray, const engine::Bounds& box) {
    using engine::Vector3;
    auto toMin = box.Min() - ray.origin;
    auto toMax = box.Max() - ray.origin;
    float entry = 0;
    float exit = engine::Mathf::Infinity;
    for (auto axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
        auto step = ray.direction.*axis;
        if (step == 0) {
            if (toMin.*axis > 0 || toMax.*axis < 0) return {};
            continue;
        }
        entry = std::max(entry, (step > 0 ? toMin : toMax).*axis / step);
        exit = std::min(exit, (step > 0 ? toMax : toMin).*axis / step);
    }
    return entry <= exit ? std::optional(entry) : std::nullopt;
}

}
