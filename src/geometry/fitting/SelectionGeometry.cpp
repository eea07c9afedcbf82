/*
 * Copies the selected triangles out of an indexed mesh and answers questions about their points
 * and directions. The constructor does the checking, so the methods can rely on corners that exist
 * and are finite. The points keep the order of their first use.
 */
#include "geometry/fitting/SelectionGeometry.h"

namespace game {

using engine::Vector3;

namespace {

constexpr float UniqueDistance = 0.0001f;
constexpr float ShortestMeanNormal = 0.0001f;

template <class Value> const Value& At(std::span<const Value> values, std::size_t index, const char* name) {
    if (index >= values.size()) throw IndexError("A selection names " + std::string(name) + " that does not exist.");
    return values[index];
}

}

SelectionGeometry::SelectionGeometry(std::span<const int> selection, std::span<const Vector3> vertices,
                                     std::span<const std::int32_t> triangles) {
    std::vector<bool> isTaken(vertices.size());
    triangles_.reserve(selection.size());
    for (auto number : selection) {
        auto& triangle = triangles_.emplace_back();
        for (std::size_t corner = 0; corner < triangle.size(); ++corner) {
            // A negative number fails the check as well: -1 turns into the largest unsigned value
            // and wraps to an index far beyond the end.
            auto index = std::size_t(At(triangles, std::size_t(number) * 3 + corner, "a triangle"));
            triangle[corner] = At(vertices, index, "a vertex");
            if (isTaken[index]) continue;
            isTaken[index] = true;
            // An infinity or NaN in one coordinate carries into the sum, so one test covers all
            // three.
            if (!std::isfinite(triangle[corner].Sum())) throw ArgumentError("A selection has a vertex whose position is not finite.");
            points_.push_back(triangle[corner]);
        }
    }
}

std::vector<Vector3> SelectionGeometry::UniquePoints() const {
    std::vector<Vector3> unique;
    for (auto& point : points_) {
        // Compares with kept points only: of 0, 0.00006 and 0.00012 on a line, the second goes and
        // the third stays.
        auto isNear = [&](auto& kept) { return Vector3::Distance(kept, point) < UniqueDistance; };
        if (std::ranges::none_of(unique, isNear)) unique.push_back(point);
    }
    return unique;
}

HullTriangles SelectionGeometry::BuildHull() const {
    std::vector<Vector3D> points;
    for (auto& point : points_) points.emplace_back(point);
    return BuildHullTriangles(points);
}

Vector3 SelectionGeometry::FaceNormal(const Triangle& triangle) {
    return Vector3::Cross((triangle[1] - triangle[0]).Normalized(), (triangle[2] - triangle[0]).Normalized());
}

Vector3 SelectionGeometry::MeanFaceNormal() const {
    Vector3 sum;
    // Opposite triangles cancel out. The limit below grows with their number, so it bounds the
    // length of the mean.
    for (auto& triangle : triangles_) sum += FaceNormal(triangle);
    // written so that an empty selection gives up too
    return sum.Magnitude() > ShortestMeanNormal * float(triangles_.size()) ? sum.Normalized() : Vector3::up;
}

Vector3 SelectionGeometry::MeanFaceAxis() const {
    auto [x, y, z] = MeanFaceNormal();
    auto along = [](const Vector3& axis, float component) { return component > 0 ? axis : -axis; };
    // Equal components go to the later axis, as both comparisons are strict: x = y = 0.7 gives y.
    if (std::abs(x) > std::abs(y) && std::abs(x) > std::abs(z)) return along(Vector3::right, x);
    return std::abs(y) > std::abs(z) ? along(Vector3::up, y) : along(Vector3::forward, z);
}

}
