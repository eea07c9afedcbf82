#pragma once
#include "geometry/fitting/MeshFacet.h"
#include <vector>

namespace game {

/// Facets that face nearly the same way.
class FacetGroup {
public:
    explicit FacetGroup(const MeshFacet& first) { Add(first); }

    void Add(const MeshFacet& facet);
    /// Adds the facets of the other group.
    void Merge(const FacetGroup& other);

    /// In the order in which they were added; never empty.
    const std::vector<MeshFacet>& Facets() const { return facets_; }
    /// The mean by area, with length 1, or zero when the facets cancel out.
    const engine::Vector3& Normal() const { return normal_; }
    float TotalArea() const { return totalArea_; }

private:
    std::vector<MeshFacet> facets_;
    engine::Vector3 weightedNormals_;
    engine::Vector3 normal_;
    float totalArea_ = 0;
};

/// Groups the facets by their normals, without regard to front and back, into at most three groups. The largest area comes first.
std::vector<FacetGroup> GroupFacets(std::vector<MeshFacet> facets);

}
