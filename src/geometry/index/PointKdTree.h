#pragma once
#include "engine/math/Shapes.h"
#include <span>
#include <vector>

namespace game {

/// A box along the axes that keeps its corners exactly, which `engine::Bounds` does not.
struct KdBox {
    using Vector3 = engine::Vector3;

    Vector3 min;
    Vector3 max;

    constexpr bool operator==(const KdBox&) const = default;
    constexpr Vector3 Size() const { return max - min; }
    constexpr engine::Bounds ToBounds() const { return engine::Bounds::FromMinMax(min, max); }
    constexpr Vector3 ClosestPoint(const Vector3& p) const { return Vector3::Min(Vector3::Max(p, min), max); }
    /// The faces count.
    constexpr bool Contains(const Vector3& p) const {
        return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y && p.z >= min.z && p.z <= max.z;
    }
};

/// Picks a coordinate: `point.*axis`.
using KdAxis = float engine::Vector3::*;

struct KdTreeNode {
    KdBox box;       ///< as the splits above cut it; only the root's is tight around its points
    int start = 0;   ///< the node's points fill the permutation from `start` up to `end`
    int end = 0;
    KdAxis partitionAxis = nullptr;   ///< null in a leaf
    float partitionCoordinate = 0;
    int negativeChild = 0;   ///< the node of the points below the coordinate
    int positiveChild = 0;

    int Count() const { return end - start; }
    bool IsLeaf() const { return !partitionAxis; }
};

/// An index over points, which a `KdTreeSearch` queries. A rebuild reuses the storage of the last one.
class PointKdTree {
public:
    using Vector3 = engine::Vector3;
    static constexpr int DefaultLeafSize = 32;

    /// A node with no more than `leafSize` points is not split.
    explicit PointKdTree(int leafSize = DefaultLeafSize) : PointKdTree({}, leafSize) {}
    explicit PointKdTree(std::vector<Vector3> points, int leafSize = DefaultLeafSize);

    /// Copies the points and rebuilds.
    void Build(std::span<const Vector3> points, int leafSize = -1);
    /// Keeps the present leaf size unless the given one is positive.
    void Rebuild(int leafSize = -1);

    int Count() const { return int(points_.size()); }
    /// Queries return indices into these.
    std::span<const Vector3> Points() const { return points_; }
    /// Changes of the points or of their count need a `Rebuild` before the next query.
    std::span<Vector3> EditPoints() { return points_; }
    void SetCount(int count);

    const KdTreeNode& Root() const { return nodes_.front(); }
    const KdTreeNode& Node(int index) const { return nodes_[std::size_t(index)]; }
    std::span<const int> IndicesOf(const KdTreeNode& node) const {
        return std::span(permutation_).subspan(std::size_t(node.start), std::size_t(node.Count()));
    }

private:
    KdBox ComputeBounds() const;
    void SplitNode(int index);
    float ChoosePivot(const KdTreeNode& node, KdAxis axis) const;
    int Partition(const KdTreeNode& node, KdAxis axis, float pivot);

    std::vector<Vector3> points_;
    std::vector<int> permutation_;
    std::vector<KdTreeNode> nodes_;   ///< the root first
    int leafSize_;
};

}
