#include "geometry/simplify/CollapseCosts.h"

namespace game {

using namespace engine;

static constexpr float IsolatedCost = -0.01f;
static constexpr float FlatCurvature = 0.001f;
static constexpr float SharpCurvature = 1;
static constexpr float LockedCurvature = 10000000;

CollapseCosts::Collapse CollapseCosts::FindCheapest(std::int32_t vertex, float bias) {
    auto neighbours = topology_.NeighboursOf(vertex);
    if (neighbours.empty()) return {.cost = IsolatedCost};

    LoadFan(vertex);
    auto isBorder = IsBorder(vertex);
    Collapse cheapest;
    for (auto neighbour : neighbours) {
        auto cost = CurvatureTowards(neighbour, isBorder) + bias;
        if (options_.useEdgeLength && meshSize_ > 0)
            cost *= Vector3::Distance(topology_.PositionOf(neighbour), topology_.PositionOf(vertex)) / meshSize_;
        if (cheapest.target < 0 || cost < cheapest.cost) cheapest = {neighbour, cost};
    }
    return cheapest;
}

void CollapseCosts::LoadFan(std::int32_t vertex) {
    fan_.clear();
    for (auto face : topology_.FacesOf(vertex)) {
        auto& triangle = topology_.Triangle(face);
        auto corner = std::size_t(triangle.CornerOf(vertex));
        fan_.push_back({.next = triangle.vertices[(corner + 1) % 3],
                        .previous = triangle.vertices[(corner + 2) % 3],
                        .uvIndex = triangle.uvIndex[corner],
                        .normal = triangle.normal});
    }
}

void CollapseCosts::LoadSides(std::int32_t neighbour) {
    sides_.clear();
    for (auto& face : fan_)
        if (face.HasVertex(neighbour)) sides_.push_back(face);
}

bool CollapseCosts::IsBorder(std::int32_t vertex) {
    return std::ranges::any_of(topology_.NeighboursOf(vertex), [this](auto neighbour) {
        return std::ranges::count_if(fan_, [&](auto& face) { return face.HasVertex(neighbour); }) == 1;
    });
}

float CollapseCosts::CurvatureTowards(std::int32_t neighbour, bool isBorder) {
    if (options_.lockBorder && isBorder) return LockedCurvature;
    LoadSides(neighbour);
    if (isBorder && sides_.size() > 1) return SharpCurvature;
    if (options_.protectUvSeams && topology_.HasUvs() && TearsSeam()) return SharpCurvature;
    return options_.useCurvature ? std::max(FlatCurvature, Bend()) : FlatCurvature;
}

float CollapseCosts::Bend() const {
    // the triangle that is turned furthest from the nearest of the sides
    float bend = 0;
    for (auto& face : fan_) {
        float fromSides = 1;
        for (auto& side : sides_) fromSides = std::min(fromSides, (1 - Vector3::Dot(face.normal, side.normal)) * 0.5f);
        bend = std::max(bend, fromSides);
    }
    return bend;
}

bool CollapseCosts::TearsSeam() const {
    // a triangle whose part of the texture doesn't reach the neighbour
    return std::ranges::any_of(
        fan_, [this](auto& face) { return std::ranges::none_of(sides_, [&](auto& side) { return side.uvIndex == face.uvIndex; }); });
}

}
