#pragma once
#include "geometry/index/KdTreeSearch.h"
#include "models/scatter/ScatterSet.h"

namespace game {

/// Knows how far inside its patch a point lies, so that a lawn can grow lower and thinner towards its rim.
class PatchDepth {
public:
    explicit PatchDepth(std::span<const ScatterInstance> points);

    /// Returns 0 at the rim, and 1 where others stand all around, or hardly any.
    float At(const ScatterInstance& point);

private:
    PointKdTree tree_;
    KdTreeSearch search_;
    std::vector<int> neighbours_;
};

}
