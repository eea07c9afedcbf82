#pragma once
#include "geometry/index/FloatKeyHeap.h"
#include "geometry/index/PointKdTree.h"

namespace game {

/// Runs queries against any `PointKdTree`, one at a time, and allocates nothing once its buffers have grown. Every query appends
/// indices of the tree's points to the caller's list, and none clears it.
class KdTreeSearch {
public:
    using Vector3 = engine::Vector3;

    explicit KdTreeSearch(int initialSize = 2048);

    /// Appends nothing for a tree without points.
    void Nearest(const PointKdTree& tree, const Vector3& point, std::vector<int>& indices, std::vector<float>* squaredDistances = nullptr);
    /// Appends the farthest of the `k` first. Throws `ArgumentRangeError` for a `k` below 1.
    void KNearest(const PointKdTree& tree, const Vector3& point, int k, std::vector<int>& indices,
                  std::vector<float>* squaredDistances = nullptr);
    /// A point exactly at the radius is found.
    void WithinRadius(const PointKdTree& tree, const Vector3& point, float radius, std::vector<int>& indices);
    /// A point on a face of the box is found.
    void WithinBox(const PointKdTree& tree, const Vector3& min, const Vector3& max, std::vector<int>& indices);

private:
    /// A node that waits for its visit.
    struct SearchEntry {
        const KdTreeNode* node;
        Vector3 closestPoint;   ///< of the node's box, to the query's point
    };
    struct Children {
        SearchEntry near;
        SearchEntry far;
    };

    static SearchEntry RootEntry(const PointKdTree& tree, const Vector3& point);
    static Children Descend(const PointKdTree& tree, const SearchEntry& entry);
    /// Calls `visit` with the leaves breadth first, leaving out each far child that `reaches(parent, far)` refuses.
    template <class Reaches, class Visit> void VisitLeaves(const PointKdTree& tree, const Vector3& point, Reaches reaches, Visit visit);

    std::vector<SearchEntry> queue_;
    ObjectMinHeap<SearchEntry> heap_;
    BoundedMaxHeap<int> nearest_{1};
};

}
