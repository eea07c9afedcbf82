/*
 * Finds the points of a kd-tree that are nearest to a point, within a radius or within a box. The
 * searches go down from the root with entries that pair a node with a point no farther from the
 * query than the node's region, which lets them skip branches. `KNearest` takes entries by
 * distance, while the other two share the breadth-first walk of `VisitLeaves`. Results are
 * appended to the caller's lists, and the working storage is reused, so one object can run only
 * one search at a time.
 */
#include "geometry/index/KdTreeSearch.h"

namespace game {

KdTreeSearch::KdTreeSearch(int initialSize) : heap_(initialSize) { queue_.reserve(std::size_t(std::max(initialSize, 0))); }

KdTreeSearch::SearchEntry KdTreeSearch::RootEntry(const PointKdTree& tree, const Vector3& point) {
    return {&tree.Root(), tree.Root().box.ClosestPoint(point)};
}

// The near child keeps the closest point, and the far one gets it moved onto the partition: with
// (5, 2, 0) and a partition at x = 3, the positive child is near and the far one gets (3, 2, 0).
// Moves on other axes from earlier splits are kept, so the bound tightens on the way down.
KdTreeSearch::Children KdTreeSearch::Descend(const PointKdTree& tree, const SearchEntry& entry) {
    auto& node = *entry.node;
    auto* near = &tree.Node(node.positiveChild);
    auto* far = &tree.Node(node.negativeChild);
    if (entry.closestPoint.*node.partitionAxis < node.partitionCoordinate) std::swap(near, far);
    auto onPartition = entry.closestPoint;
    onPartition.*node.partitionAxis = node.partitionCoordinate;
    return {.near = {near, entry.closestPoint}, .far = {far, onPartition}};
}

template <class Reaches, class Visit>
void KdTreeSearch::VisitLeaves(const PointKdTree& tree, const Vector3& point, Reaches reaches, Visit visit) {
    queue_.assign(1, RootEntry(tree, point));
    for (std::size_t next = 0; next < queue_.size(); ++next) {
        // A copy, because `push_back` below may move the queue's storage.
        auto entry = queue_[next];
        if (entry.node->IsLeaf()) {
            visit(*entry.node);
            continue;
        }
        auto [near, far] = Descend(tree, entry);
        queue_.push_back(near);
        if (far.node->Count() > 0 && reaches(*entry.node, far)) queue_.push_back(far);
    }
}

void KdTreeSearch::Nearest(const PointKdTree& tree, const Vector3& point, std::vector<int>& indices, std::vector<float>* squaredDistances) {
    KNearest(tree, point, 1, indices, squaredDistances);
}

void KdTreeSearch::KNearest(const PointKdTree& tree, const Vector3& point, int k, std::vector<int>& indices,
                            std::vector<float>* squaredDistances) {
    nearest_.Reset(k);
    heap_.Clear();
    auto push = [&](const SearchEntry& entry) { heap_.PushObject(entry, (entry.closestPoint - point).SqrMagnitude()); };
    push(RootEntry(tree, point));
    // Stays infinite until `k` points are found, so nothing is skipped before that. With fewer
    // points in the tree, the result is shorter than `k`.
    auto worst = engine::Mathf::Infinity;
    // The nearest entry comes first, so once it lies beyond `worst`, the rest do too.
    while (heap_.Count() > 0 && heap_.HeadKey() <= worst) {
        auto entry = heap_.PopObject();
        if (!entry.node->IsLeaf()) {
            auto [near, far] = Descend(tree, entry);
            push(near);
            if (far.node->Count() > 0) push(far);
            continue;
        }
        for (auto index : tree.IndicesOf(*entry.node)) {
            auto squaredDistance = (tree.Points()[std::size_t(index)] - point).SqrMagnitude();
            if (squaredDistance <= worst) nearest_.PushObject(index, squaredDistance);
            // For `k` = 2 and squared distances 9, 4, 1, `worst` becomes 9 at the second point and
            // 4 at the third.
            if (nearest_.IsFull()) worst = nearest_.HeadKey();
        }
    }
    // The head is the largest key, so the farthest of the found points is appended first.
    nearest_.Drain(indices, squaredDistances);
}

void KdTreeSearch::WithinRadius(const PointKdTree& tree, const Vector3& point, float radius, std::vector<int>& indices) {
    auto isWithin = [&](const Vector3& other) { return (other - point).SqrMagnitude() <= radius * radius; };
    auto reaches = [&](const KdTreeNode&, const SearchEntry& far) { return isWithin(far.closestPoint); };
    VisitLeaves(tree, point, reaches, [&](const KdTreeNode& leaf) {
        for (auto index : tree.IndicesOf(leaf)) {
            if (isWithin(tree.Points()[std::size_t(index)])) indices.push_back(index);
        }
    });
}

void KdTreeSearch::WithinBox(const PointKdTree& tree, const Vector3& min, const Vector3& max, std::vector<int>& indices) {
    KdBox box{min, max};
    auto reaches = [&](const KdTreeNode& parent, const SearchEntry& far) {
        auto axis = parent.partitionAxis;
        bool isPositive = far.node == &tree.Node(parent.positiveChild);
        // The walk starts from the middle of the box, so only the far side needs a test. For x
        // from 0 to 4 the middle is 2: a partition at 3 lets the positive side in, and one at 5
        // does not.
        return isPositive ? parent.partitionCoordinate <= max.*axis : parent.partitionCoordinate >= min.*axis;
    };
    VisitLeaves(tree, (min + max) * 0.5f, reaches, [&](const KdTreeNode& leaf) {
        // When both corners of the leaf's box are inside, its points need no test of their own.
        // Other leaves may reach past the search box or miss it.
        bool isInside = box.Contains(leaf.box.min) && box.Contains(leaf.box.max);
        for (auto index : tree.IndicesOf(leaf)) {
            if (isInside || box.Contains(tree.Points()[std::size_t(index)])) indices.push_back(index);
        }
    });
}

}
