/*
 * Finds the point of a curve nearest to a ray by trying evenly spaced parameters, and holds the
 * ends of a path in place. The points are computed once and kept in `samples_`, so later picks
 * just search them.
 */
#include "geometry/SampledBezierSegment3.h"
#include <limits>

namespace game {
using engine::Vector3;

namespace {

constexpr float PinnedPathDepth = 100;

// Divides by 99 rather than 100, so that both ends are samples: index 0 gives 0 and index 99 gives
// 1.
float SampleParameter(std::size_t index) { return float(index) / (SampledBezierSegment3::SampleCount - 1); }

}

SampledBezierSegment3::Pick SampledBezierSegment3::ClosestSampleToRay(const engine::Ray& ray) {
    samples_.reserve(SampleCount);
    while (samples_.size() < SampleCount) samples_.push_back(PointAt(SampleParameter(samples_.size())));

    std::size_t nearest = 0;
    auto nearestSquared = std::numeric_limits<float>::max();
    for (std::size_t i = 0; i < samples_.size(); ++i) {
        // The length of this product is the distance to the line when the direction has unit
        // length.
        auto squared = Vector3::Cross(ray.direction, samples_[i] - ray.origin).SqrMagnitude();
        if (squared <= nearestSquared) {
            nearest = i;
            nearestSquared = squared;
        }
    }
    return {SampleParameter(nearest), std::sqrt(nearestSquared)};
}

bool PinPathEnds(PathEnds mode, std::span<Vector3> points) {
    if (mode != PathEnds::Pinned || points.empty()) return false;
    auto changed = false;
    auto pin = [&changed](float& coordinate, float target) {
        // A coordinate that is already close enough keeps its value and does not count as a
        // change.
        if (engine::Mathf::Approximately(coordinate, target)) return;
        coordinate = target;
        changed = true;
    };
    pin(points.front().x, 0);
    pin(points.front().y, 0);
    pin(points.front().z, 0);
    pin(points.back().x, 0);
    pin(points.back().z, PinnedPathDepth);
    return changed;
}

}
