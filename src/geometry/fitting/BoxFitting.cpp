#include "geometry/fitting/BoxFitting.h"
#include "geometry/fitting/FacetGroup.h"
#include "geometry/fitting/Footprint.h"

namespace game::BoxFitting {

using engine::Vector3;

namespace {

/// Returns a direction across the normal. `steep` is the height from which the normal counts as upright.
Vector3 Across(const Vector3& normal, float steep) {
    return Vector3::Cross(normal, std::abs(normal.y) > steep ? Vector3::right : Vector3::up);
}

/// Whether unit vectors point the same way or opposite ways.
bool IsParallel(const Vector3& a, const Vector3& b) {
    constexpr float Tolerance = 1e-8f;
    return (a - b).SqrMagnitude() < Tolerance || (a + b).SqrMagnitude() < Tolerance;
}

/// Returns the frame turned to the smallest rectangle around the points that lies within `range` degrees.
LocalFrame Refined(const LocalFrame& frame, std::span<const Vector3> points, float range, int steps) {
    Footprint footprint(frame, points);
    auto turn = footprint.FindSmallest(-range, range, steps);
    return turn.area < footprint.AreaAt(0) ? frame.RotatedCopy(turn.angle) : frame;
}

/// Returns the corners of the convex hull and its triangles, or the selection itself when it spans no volume.
HullTriangles HullOf(const SelectionGeometry& selection) {
    try {
        return selection.BuildHull();
    } catch (const std::exception&) {
        HullTriangles flat;
        for (auto& triangle : selection.Triangles())
            for (auto& corner : triangle) {
                flat.indices.push_back(std::int32_t(flat.vertices.size()));
                flat.vertices.push_back(corner);
            }
        return flat;
    }
}

}

std::optional<FramedBox> FitBounds(const SelectionGeometry& selection) {
    return FramedBox::FitInFrame({Vector3::zero, Vector3::forward, Vector3::up}, selection.Points());
}

std::optional<FramedBox> FitFixedAxes(const SelectionGeometry& selection) {
    return FramedBox::FitInFrame({Vector3::zero, Vector3::up, Vector3::right}, selection.Points());
}

std::optional<FramedBox> FitMinimumVolume(const SelectionGeometry& selection) {
    constexpr int Turns = 64, FineTurns = 128;
    /// Of the rectangle's side: a flat box counts as so thick, or the smallest of several couldn't be told.
    constexpr float LeastDepth = 0.0001f;

    const auto hull = HullOf(selection);
    auto& points = hull.vertices;
    std::vector<Vector3> triedNormals;
    std::optional<LocalFrame> best;
    auto smallest = engine::Mathf::Infinity;
    for (std::size_t i = 0; i < hull.indices.size(); i += 3) {
        auto corner = [&](std::size_t offset) { return points[std::size_t(hull.indices[i + offset])]; };
        SelectionGeometry::Triangle triangle{corner(0), corner(1), corner(2)};
        auto normal = SelectionGeometry::FaceNormal(triangle).Normalized();
        // The triangles of one face, or of a flat selection, all give the same boxes.
        if (std::ranges::any_of(triedNormals, [&](auto& tried) { return IsParallel(tried, normal); })) continue;
        triedNormals.push_back(normal);
        LocalFrame frame((triangle[0] + triangle[1] + triangle[2]) / 3, normal, Across(normal, 0.9f));
        Footprint footprint(frame, points);
        auto turn = footprint.FindSmallest(0, 360, Turns);
        auto volume = turn.area * std::max(footprint.Depth(), std::sqrt(turn.area) * LeastDepth);
        if (best && volume >= smallest) continue;
        smallest = volume;
        best = frame.RotatedCopy(turn.angle);
    }
    if (!best) return {};
    return FramedBox::FitInFrame(Refined(*best, points, 360.0f / Turns, FineTurns), points);
}

std::optional<FramedBox> FitFacetAligned(const SelectionGeometry& selection) {
    if (selection.IsEmpty()) return {};
    std::vector<MeshFacet> facets;
    for (auto& [a, b, c] : selection.Triangles()) facets.emplace_back(a, b, c);
    auto groups = GroupFacets(std::move(facets));
    auto& normal = groups[0].Normal();
    auto up = groups.size() > 1 ? Vector3::Cross(normal, groups[1].Normal()) : Across(normal, 0.5f);
    return FramedBox::FitInFrame({groups[0].Facets()[0].centroid, normal, up}, selection.Points());
}

std::optional<FramedBox> FitAlongNormal(const SelectionGeometry& selection) {
    constexpr float Step = 5;
    constexpr int Turns = 73, FineTurns = 201;

    auto normal = selection.MeanFaceNormal();
    LocalFrame frame(Vector3::zero, normal, Vector3::Cross(normal, Across(normal, 0.8f)));
    auto points = selection.UniquePoints();
    auto turn = Footprint(frame, points).FindSmallest(0, 360, Turns);
    return FramedBox::FitInFrame(Refined(frame.RotatedCopy(turn.angle), points, Step, FineTurns), points);
}

}
