#include "world/dressing/shapes/PatchDepth.h"

namespace game {

using namespace engine;

namespace {

/// How far a point looks around, in its own scale.
constexpr float Sight = 1.1f;
/// On a straight rim the others fill half of a disc, whose centre of gravity lies this share of the radius away.
constexpr float ShiftAtRim = 0.42f;
/// Fewer neighbours than this are no patch, but plants that stand apart.
constexpr float PatchNeighbours = 10;
/// Chance alone shifts it by about as much as this.
constexpr float ShiftInside = 0.1f;

std::vector<Vector3> PositionsOf(std::span<const ScatterInstance> points) {
    std::vector<Vector3> positions;
    for (auto& point : points) positions.push_back(point.position);
    return positions;
}

}

PatchDepth::PatchDepth(std::span<const ScatterInstance> points) : tree_(PositionsOf(points)) {}

float PatchDepth::At(const ScatterInstance& point) {
    auto radius = Sight * point.scale;
    neighbours_.clear();
    search_.WithinRadius(tree_, point.position, radius, neighbours_);
    auto count = float(neighbours_.size());   // with the point itself
    Vector3 sum;
    for (auto index : neighbours_) sum += tree_.Points()[std::size_t(index)] - point.position;
    auto shift = sum.Magnitude() / (count * radius);
    return 1 - Mathf::InverseLerp(ShiftInside, ShiftAtRim, shift) * Mathf::Clamp01(count / PatchNeighbours);
}

}
