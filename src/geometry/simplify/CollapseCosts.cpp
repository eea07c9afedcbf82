/*
 * Prices the collapse of a vertex into each of its neighbours and picks the cheapest.
 * `FindCheapest` has `LookAround` gather the surroundings into members that the other methods
 * read, so these are right for one vertex at a time and until the mesh changes. A price is a
 * curvature plus the bias, times the edge's length. Borders, seams and bends set the curvature,
 * and a triangle that would fold raises it.
 */
#include "geometry/simplify/CollapseCosts.h"

namespace game {

using namespace engine;

// Less than any cost with a bias of 0, so that loose vertices go first.
static constexpr float IsolatedCost = -0.01f;
static constexpr float FlatCurvature = 0.001f;
static constexpr float SharpCurvature = 1;
// Far above the 1 that a bend can reach, yet finite: a vertex can still fold a triangle when it
// has no better neighbour.
static constexpr float FoldedCurvature = 1000;
static constexpr float LockedCurvature = 10000000;

CollapseCosts::Collapse CollapseCosts::FindCheapest(std::int32_t vertex, float bias) {
    LookAround(vertex);
    if (spokes_.empty()) return {.cost = IsolatedCost};

    Collapse cheapest;
    for (auto& spoke : spokes_) {
        auto length = options_.useEdgeLength && meshSize_ > 0
                          ? Vector3::Distance(topology_.PositionOf(spoke.neighbour), topology_.PositionOf(vertex)) / meshSize_
                          : 1;
        // With a curvature of 0.25, a bias of 0.5 and a length of 0.1, the cost is 0.075.
        auto costAt = [&](float curvature) { return (curvature + bias) * length; };
        // The cost doesn't fall as the curvature grows, so a part of the curvature that is beaten
        // settles the matter. An equal cost is beaten too, which keeps the earlier neighbour.
        auto isBeaten = [&](float curvature) { return cheapest.target >= 0 && costAt(curvature) >= cheapest.cost; };
        // No neighbour has less than the flat curvature. If even that is beaten, the dearer tests
        // can be skipped.
        if (isBeaten(FlatCurvature)) continue;
        auto curvature = CurvatureTowards(spoke, isBeaten);
        if (isBeaten(curvature)) continue;
        if (curvature < FoldedCurvature && Folds(spoke)) curvature = FoldedCurvature;
        if (!isBeaten(curvature)) cheapest = {spoke.neighbour, costAt(curvature)};
    }
    return cheapest;
}

void CollapseCosts::LookAround(std::int32_t vertex) {
    spokes_.clear();
    for (auto neighbour : topology_.NeighboursOf(vertex)) {
        spokeOf_[std::size_t(neighbour)] = std::int32_t(spokes_.size());
        spokes_.push_back({.neighbour = neighbour, .firstSide = 0, .sideCount = 0});
    }
    fan_.clear();
    for (auto face : topology_.FacesOf(vertex)) {
        auto& triangle = topology_.Triangle(face);
        auto corner = std::size_t(triangle.CornerOf(vertex));
        // Goes round the triangle from the vertex: for corner 2 these are corners 0 and 1. `Folds`
        // needs this order to get a normal that points the right way.
        auto spokeAt = [&](std::size_t other) { return spokeOf_[std::size_t(triangle.vertices[(corner + other) % 3])]; };
        fan_.push_back({.normal = triangle.normal, .uvIndex = triangle.uvIndex[corner], .spokes = {spokeAt(1), spokeAt(2)}});
    }
    SortSides();
    isBorder_ = std::ranges::any_of(spokes_, [](auto& spoke) { return spoke.sideCount == 1; });
    isOnSeam_ = topology_.HasUvs() && std::ranges::any_of(fan_, [this](auto& face) { return face.uvIndex != fan_[0].uvIndex; });
}

void CollapseCosts::SortSides() {
    // a counting sort
    for (auto& face : fan_)
        for (auto spoke : face.spokes) ++spokes_[std::size_t(spoke)].sideCount;
    // Leaves `firstSide` behind the spoke's last side: counts of 2, 2 and 1 give 2, 4 and 5.
    // Filling then steps each back to its start, here 0, 2 and 4.
    std::int32_t end = 0;
    for (auto& spoke : spokes_) {
        end += spoke.sideCount;
        spoke.firstSide = end;
    }
    sides_.resize(std::size_t(end));
    // Backwards, so that the sides of a spoke end up in the order of the fan.
    for (auto i = fan_.size(); i-- > 0;)
        for (auto spoke : fan_[i].spokes) sides_[std::size_t(--spokes_[std::size_t(spoke)].firstSide)] = std::int32_t(i);
}

template <class Enough> float CollapseCosts::CurvatureTowards(const Spoke& spoke, Enough isEnough) const {
    if (options_.lockBorder && isBorder_) return LockedCurvature;
    // A border vertex may slide along the border, where edges have one side. Going inwards would
    // pull the border with it.
    if (isBorder_ && spoke.sideCount > 1) return SharpCurvature;
    if (options_.protectUvSeams && isOnSeam_ && TearsSeam(spoke)) return SharpCurvature;
    return options_.useCurvature ? std::max(FlatCurvature, Bend(spoke, isEnough)) : FlatCurvature;
}

template <class Enough> float CollapseCosts::Bend(const Spoke& spoke, Enough isEnough) const {
    // the triangle that is turned furthest from the nearest of the sides
    float bend = 0;
    for (auto& face : fan_) {
        float fromSides = 1;
        for (auto side : SidesOf(spoke)) {
            // From 0 for the same direction over 0.5 for a right angle to 1 for the opposite one.
            auto turn = (1 - Vector3::Dot(face.normal, fan_[std::size_t(side)].normal)) * 0.5f;
            fromSides = turn < fromSides ? turn : fromSides;
        }
        bend = fromSides > bend ? fromSides : bend;
        // The bend can only grow from here, so the answer would stay the same.
        if (isEnough(bend)) break;
    }
    return bend;
}

bool CollapseCosts::Folds(const Spoke& spoke) const {
    constexpr float LeastArea = 0.00001f;
    // a triangle that would be turned over, or left without area
    auto positionAt = [this](std::int32_t other) -> auto& { return topology_.PositionOf(spokes_[std::size_t(other)].neighbour); };
    auto& target = topology_.PositionOf(spoke.neighbour);
    // The spoke must be an element of `spokes_`, not a copy, for this to give its index.
    auto own = std::int32_t(&spoke - spokes_.data());
    return std::ranges::any_of(fan_, [&](auto& face) {
        auto [next, previous] = face.spokes;
        // Triangles at the target vanish in the collapse, and one without a normal has no
        // direction to lose.
        if (next == own || previous == own || face.normal == Vector3::zero) return false;
        auto moved = Vector3::Cross(positionAt(next) - target, positionAt(previous) - target);
        // Negative when the triangle turns over, and near 0 when it loses its area or ends up at a
        // right angle to its old self.
        return Vector3::Dot(moved, face.normal) <= LeastArea;
    });
}

bool CollapseCosts::TearsSeam(const Spoke& spoke) const {
    // a triangle whose part of the texture doesn't reach the neighbour
    return std::ranges::any_of(fan_, [&](auto& face) {
        return std::ranges::none_of(SidesOf(spoke), [&](auto side) { return fan_[std::size_t(side)].uvIndex == face.uvIndex; });
    });
}

}
