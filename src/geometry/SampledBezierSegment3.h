#pragma once
#include "engine/math/Shapes.h"
#include "geometry/BezierSegment.h"
#include <vector>

namespace game {

/// A cubic in space that can be picked with a ray.
class SampledBezierSegment3 : public BezierSegment3 {
public:
    static constexpr int SampleCount = 100;

    struct Pick {
        float parameter = 0;
        /// From the ray's endless line.
        float distance = 0;
    };

    using BezierSegment3::BezierSegment3;

    /// Returns the sample nearest to the ray's line; the later one on a tie. The first call takes the samples.
    Pick ClosestSampleToRay(const engine::Ray& ray);

private:
    std::vector<engine::Vector3> samples_;
};

enum class PathEnds { Free, Pinned };

/// With `Pinned`, moves the first point to the origin and the last to x = 0, z = 100. Returns whether a point changed.
bool PinPathEnds(PathEnds mode, std::span<engine::Vector3> points);

}
