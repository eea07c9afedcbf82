#include "geometry/fitting/FacetGroup.h"
#include <functional>

namespace game {

using engine::Vector3;

namespace {

constexpr std::size_t MaxGroups = 3;
/// In degrees, between a facet and the group that it joins.
constexpr float MaxAngle = 30;

/// Returns the group that the facet is closest to, or null when none is close enough. Reverses the facet if its back is closer.
FacetGroup* FindGroup(MeshFacet& facet, std::vector<FacetGroup>& groups) {
    FacetGroup* closest = nullptr;
    auto smallest = MaxAngle;
    for (auto& group : groups) {
        auto angle = Vector3::Angle(facet.normal, group.Normal());
        auto reversed = Vector3::Angle(-facet.normal, group.Normal());
        if (std::min(angle, reversed) >= smallest) continue;
        if (angle >= smallest) facet.normal = -facet.normal;
        smallest = std::min(angle, reversed);
        closest = &group;
    }
    return closest;
}

/// Merges the two groups whose normals are closest, the first of equals.
void MergeClosestGroups(std::vector<FacetGroup>& groups) {
    auto into = groups.begin();
    auto from = into + 1;
    auto smallest = Vector3::Angle(into->Normal(), from->Normal());
    for (auto first = groups.begin(); first != groups.end(); ++first)
        for (auto second = first + 1; second != groups.end(); ++second) {
            auto angle = Vector3::Angle(first->Normal(), second->Normal());
            if (angle >= smallest) continue;
            smallest = angle;
            into = first;
            from = second;
        }
    into->Merge(*from);
    groups.erase(from);
}

}

void FacetGroup::Add(const MeshFacet& facet) {
    facets_.push_back(facet);
    weightedNormals_ += facet.normal * facet.area;
    normal_ = weightedNormals_.Normalized();
    totalArea_ += facet.area;
}

void FacetGroup::Merge(const FacetGroup& other) {
    for (auto& facet : other.facets_) Add(facet);
}

std::vector<FacetGroup> GroupFacets(std::vector<MeshFacet> facets) {
    std::ranges::stable_sort(facets, std::greater(), &MeshFacet::area);
    std::vector<FacetGroup> groups;
    for (auto& facet : facets) {
        if (auto group = FindGroup(facet, groups)) group->Add(facet);
        else groups.emplace_back(facet);
    }
    while (groups.size() > MaxGroups) MergeClosestGroups(groups);
    std::ranges::stable_sort(groups, std::greater(), &FacetGroup::TotalArea);
    return groups;
}

}
