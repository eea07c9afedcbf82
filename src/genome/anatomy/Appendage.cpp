#include "genome/anatomy/Appendage.h"
#include "genome/anatomy/RequiredCurve.h"

namespace game {

using engine::Vector3;

namespace {

/// Returns the spine with each control point moved along its normal, by the edge's x in percent of `halfWidth`.
BezierPath3 PlaceEdgePath(const BezierPath3& spine, const Outline2D& edge, float halfWidth) {
    // The edge is measured as a path in space, with its y repeated as z; that weights its segments differently from the outline's.
    std::vector<Vector3> lifted;
    lifted.reserve(edge.points.size());
    for (auto point : edge.points) lifted.emplace_back(point.x, point.y, point.y);
    BezierPath3 widths(std::move(lifted));

    auto points = spine.points;
    for (std::size_t i = 0; i < points.size(); ++i) {
        auto t = float(i) / float(points.size() - 1);
        points[i] += spine.NormalAt(t) * (widths.PointAt(t).x * halfWidth * 0.01f);
    }
    return BezierPath3(std::move(points));
}

}

int Appendage::GetAttachmentCount() const {
    switch (kind) {
        case AppendageKind::Dorsal:
        case AppendageKind::Anal: return 1;
        case AppendageKind::Pectoral:
        case AppendageKind::Pelvic:
        case AppendageKind::Flap: return 2;
        default: return 0;
    }
}

engine::Vector2 Appendage::GetExtent() const {
    const auto& first = firstEdgePath.path;
    const auto& second = secondEdgePath.path;
    auto size = Vector3::Max(first.Max(), second.Max()) - Vector3::Min(first.Min(), second.Min());
    return {size.x, IsFlatKind() ? size.y : std::sqrt(size.z * size.z + size.y * size.y)};
}

void Appendage::Relink() {
    if (IsFlatKind()) materialSlots.clear();
    else if (materialSlots.empty()) materialSlots.emplace_back(SurfaceCode::Appendage);
    else if (!IsTwoSided()) materialSlots.resize(1);
}

void Appendage::RebuildOutlines() {
    RebuildRequired(spine.path, "spine of an appendage");
    RebuildRequired(profile, "profile of an appendage");
    RebuildRequired(firstEdge, "first edge of an appendage");
    RebuildRequired(secondEdge, "second edge of an appendage");
    RebuildRequired(thickness, "thickness of an appendage");
    UpdateEdgePaths();
}

void Appendage::UpdateEdgePaths() {
    firstEdgePath.path = PlaceEdgePath(spine.path, firstEdge, profile.Min().x);
    secondEdgePath.path = PlaceEdgePath(spine.path, secondEdge, profile.Max().x);
}

}
