#pragma once
#include "engine/assets/Mesh.h"
#include "geometry/TriangleInfo.h"
#include "geometry/index/KdTreeSearch.h"
#include "models/scatter/ScatterSet.h"
#include "world/dressing/DressingAnchor.h"

namespace game {

class SeededRandom;

/// The triangles of a part in the world, and how full of pieces each is. It fits the part until that moves or changes its mesh.
class DressingSurface {
public:
    /// The mesh must have normals.
    DressingSurface(const engine::Mesh& mesh, const engine::Transform& transform);

    /// Makes all triangles empty again.
    void ResetDensities();
    /// Returns the places of the pieces around the anchors, `maxCount` at most, and counts them against their triangles.
    /// `coefficient` is the pieces that are aimed at on an area of a piece's scale squared.
    /// Removes the anchors that reach no triangle, and those whose values make no sense.
    std::vector<ScatterInstance> Scatter(std::vector<DressingAnchor>& anchors, float coefficient, int maxCount);

private:
    struct Buckets;
    /// Returns whether the anchor reaches any triangle.
    bool FillBuckets(const DressingAnchor& anchor, float coefficient, SeededRandom& random, Buckets& buckets);

    std::vector<std::array<engine::Vector3, 3>> corners_;
    std::vector<TriangleInfo> triangles_;
    PointKdTree centroids_;
    KdTreeSearch search_;
    std::vector<int> neighbours_;
};

/// Returns pieces, in the mesh's space, on the triangles whose corners all have a red of 0.1 or more; the red also scales them.
/// `growth` runs from 0 on the smallest model to 1 on the largest, and `scale` is the mesh's in the world.
/// A mesh without colours or normals gets none.
ScatterSet ScatterOnPaintedTriangles(const engine::Mesh& mesh, const Ref<SurfaceScatterSettings>& settings, float growth, float scale);

}
