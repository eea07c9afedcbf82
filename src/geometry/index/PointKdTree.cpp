#include "geometry/index/PointKdTree.h"
#include "base/Errors.h"
#include <numeric>

namespace game {

using engine::Vector3;

namespace {

constexpr float Largest = std::numeric_limits<float>::max();

/// On a tie x goes before y, and both before z.
KdAxis WidestAxis(const KdBox& box) {
    auto size = box.Size();
    if (size.z > std::max(size.x, size.y)) return &Vector3::z;
    return size.y > size.x ? &Vector3::y : &Vector3::x;
}

}

PointKdTree::PointKdTree(std::vector<Vector3> points, int leafSize) : points_(std::move(points)), leafSize_(leafSize) { Rebuild(); }

void PointKdTree::Build(std::span<const Vector3> points, int leafSize) {
    points_.assign(points.begin(), points.end());
    Rebuild(leafSize);
}

void PointKdTree::Rebuild(int leafSize) {
    if (leafSize > 0) leafSize_ = leafSize;
    permutation_.resize(points_.size());
    std::iota(permutation_.begin(), permutation_.end(), 0);
    nodes_.clear();
    nodes_.push_back({.box = ComputeBounds(), .end = Count()});
    SplitNode(0);
}

void PointKdTree::SetCount(int count) {
    if (count < 0) throw ArgumentRangeError("A count of points can't be negative.");
    points_.resize(std::size_t(count));
}

KdBox PointKdTree::ComputeBounds() const {
    KdBox box{.min = Vector3::one * Largest, .max = Vector3::one * -Largest};
    for (auto& point : points_) box = {Vector3::Min(box.min, point), Vector3::Max(box.max, point)};
    return box;
}

void PointKdTree::SplitNode(int index) {
    auto node = Node(index);
    auto axis = WidestAxis(node.box);
    auto pivot = ChoosePivot(node, axis);
    auto split = Partition(node, axis, pivot);

    KdTreeNode negative{.box = node.box, .start = node.start, .end = split};
    KdTreeNode positive{.box = node.box, .start = split, .end = node.end};
    negative.box.max.*axis = pivot;
    positive.box.min.*axis = pivot;
    node.partitionAxis = axis;
    node.partitionCoordinate = pivot;
    node.negativeChild = int(nodes_.size());
    node.positiveChild = node.negativeChild + 1;
    nodes_[std::size_t(index)] = node;
    nodes_.push_back(negative);
    nodes_.push_back(positive);

    // Points that a split did not separate stay in one leaf, however many they are.
    if (negative.Count() == 0 || positive.Count() == 0) return;
    if (negative.Count() > leafSize_) SplitNode(node.negativeChild);
    if (positive.Count() > leafSize_) SplitNode(node.positiveChild);
}

/// Returns the middle of the box, slid to the nearest point when all points lie on one side of it.
float PointKdTree::ChoosePivot(const KdTreeNode& node, KdAxis axis) const {
    auto middle = (node.box.min.*axis + node.box.max.*axis) * 0.5f;
    auto smallest = Largest;
    auto largest = -Largest;
    for (auto index : IndicesOf(node)) {
        auto coordinate = points_[std::size_t(index)].*axis;
        smallest = std::min(smallest, coordinate);
        largest = std::max(largest, coordinate);
        if (smallest < middle && largest >= middle) return middle;
    }
    return smallest < middle ? largest : smallest;
}

/// Moves the points below the pivot to the front of the node's slots, and returns the first slot of the others. Written out because
/// the order that `std::partition` leaves, which is the order of a query's results, differs between libraries.
int PointKdTree::Partition(const KdTreeNode& node, KdAxis axis, float pivot) {
    auto isBelow = [&](int index) { return points_[std::size_t(index)].*axis < pivot; };
    auto left = permutation_.begin() + node.start;
    auto right = permutation_.begin() + node.end;
    while (true) {
        while (left < right && isBelow(*left)) ++left;
        while (left < right && !isBelow(right[-1])) --right;
        if (left == right) return int(left - permutation_.begin());
        std::iter_swap(left++, --right);
    }
}

}
