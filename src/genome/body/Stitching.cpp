/*
 * Adds triangles between vertices that the builder already holds, either by walking along two
 * chains to fill the strip between them or by handing a polygon to the triangulator; it creates no
 * vertices of its own.
 */
#include "genome/body/Stitching.h"
#include "core/values/VectorMath.h"
#include "genome/body/PartMeshBuilder.h"
#include "geometry/Triangulator.h"

namespace game {

using engine::Vector2;

namespace {

/// Returns whether the quadrilateral a, b, nextB, nextA is better split along a–nextB than along b–nextA: because the other
/// diagonal would run outside it, or would leave the thinner triangles.
bool AdvancesSecond(const Vector2& a, const Vector2& b, const Vector2& nextA, const Vector2& nextB) {
    if (PointInTriangle(a, b, nextB, nextA) || PointInTriangle(nextB, a, b, nextA)) return true;
    // The angles at nextB and at a face the diagonal b–nextA. A sum above 180 degrees, say 100 +
    // 95, means that a–nextB gives the better pair.
    return Vector2::Angle(nextA - nextB, b - nextB) + Vector2::Angle(nextA - a, b - a) > 180;
}

}

void StitchChains(std::span<const int> first, std::span<const int> second, PartMeshBuilder& builder) {
    if (first.empty() || second.empty()) return;
    auto at = [&](int vertex) { return Vector2(builder.PositionAt(vertex)); };
    while (first.size() > 1 || second.size() > 1) {
        // A chain that is down to its last vertex has no next one, so the other must advance.
        // Chains of 3 and 2 vertices are used up after 3 triangles.
        bool advancesSecond =
            first.size() == 1 || (second.size() > 1 && AdvancesSecond(at(first[0]), at(second[0]), at(first[1]), at(second[1])));
        auto& advanced = advancesSecond ? second : first;
        builder.AddTriangle(first[0], second[0], advanced[1]);
        advanced = advanced.subspan(1);
    }
}

void FillPolygon(std::span<const int> polygon, PartMeshBuilder& builder) {
    if (polygon.size() < 3) return;
    // A polygon of 5 vertices needs 3 triangles, so 9 entries; the loop below reads no further
    // than what was written.
    std::vector<int> triangles(3 * (polygon.size() - 2));
    auto written = Triangulator::Triangulate(builder.Positions(), polygon, triangles, 0, ProjectionPlane::Ground);
    for (std::size_t first = 0; first < written; first += 3)
        builder.AddTriangle(triangles[first], triangles[first + 1], triangles[first + 2]);
}

}
