#include "engine/math/Quaternion.h"
#include "plants/leaves/LeafDraft.h"
#include "plants/leaves/LeafMeshService.h"

namespace game {

using namespace engine;

namespace {

/// A ring whose parameter is above this is the root.
constexpr float RootParameter = 0.999f;

/// Walks along an edge from the tip to the root.
struct EdgeCursor {
    const LeafShape::Curve& edge;
    const LeafShape::Curve& outline;
    std::size_t segment = 0;

    struct Point {
        float offset;
        Vector2 outline;
    };
    /// `parameter` never decreases from call to call.
    Point At(float parameter) {
        if (parameter > RootParameter) return {edge.back().y, outline.back()};
        while (segment + 2 < edge.size() && parameter >= edge[segment + 1].x) ++segment;
        auto t = Mathf::InverseLerp(edge[segment].x, edge[segment + 1].x, parameter);
        return {Mathf::Lerp(edge[segment].y, edge[segment + 1].y, t), Vector2::Lerp(outline[segment], outline[segment + 1], t)};
    }
};

/// Adds a vertex for the front and one for the back, and returns the first.
int AddPoint(LeafDraft& draft, float x, float z, const Vector2& outline, const Quaternion& twist) {
    auto position = twist * Vector3(x, draft.amplitude * draft.CenteredNoise(x, z), z);
    auto front = draft.AddVertex(position, draft.RibbonUv(outline, LeafSide::Front, position));
    draft.AddVertex(position, draft.RibbonUv(outline, LeafSide::Back, position));
    return front;
}

/// A ring has four vertices: front and back on the first edge, then on the second. The tip has only the first two.
void JoinRing(LeafDraft& draft, int ring) {
    auto before = ring - 4;
    if (before < 0) {
        draft.AddWoundTriangle(ring, 0, ring + 2);
        draft.AddWoundTriangle(ring + 1, ring + 3, 1);
        return;
    }
    draft.AddWoundTriangle(ring, before, ring + 2);
    draft.AddWoundTriangle(ring + 2, before, before + 2);
    draft.AddWoundTriangle(ring + 1, ring + 3, before + 1);
    draft.AddWoundTriangle(ring + 3, before + 3, before + 1);
}

}

LeafMeshData LeafMeshService::BuildRibbonLeaf(const Ref<LeafShape>& shape, std::int32_t seed, float length, bool omitRootExtension) const {
    if (!Alive(shape)) return LeafMeshData::Empty;
    LeafDraft draft(*shape, LeafShapeKind::Ribbon, seed, length);
    if (auto spread = std::abs(shape->EndWidth()) * length; shape->maxEdgeSpread < spread)
        draft.widthScale *= shape->maxEdgeSpread / spread;
    auto rings = std::max(2, Mathf::CeilToInt(length * shape->ringsPerLength + 1));
    draft.Reserve(rings, 4 * rings - 2, 12 * rings - 18);

    // The tip starts at the angle that brings the root to a multiple of 180 degrees, and so into the leaf's plane.
    auto totalTwist = draft.twistRate * length;
    auto angle = 180 - totalTwist - 180 * std::floor(totalTwist / 180);
    draft.mesh.stations.push_back(0);
    AddPoint(draft, -1, 0, shape->firstUvOutline.front(), Quaternion::Euler(angle, 0, 0));

    EdgeCursor firstEdge{shape->firstEdge, shape->firstUvOutline};
    EdgeCursor secondEdge{shape->secondEdge, shape->secondUvOutline};
    for (int ring = 1; ring < rings; ++ring) {
        auto parameter = std::pow(float(ring) * (1 / float(rings - 1)), 1.5f);
        draft.mesh.stations.push_back(parameter);
        auto first = firstEdge.At(parameter);
        auto second = secondEdge.At(parameter);
        if (parameter > RootParameter && !omitRootExtension) parameter += rootExtension / length;

        angle += totalTwist / float(rings - 1);
        auto twist = Quaternion::Euler(angle, 0, 0);
        auto firstVertex = AddPoint(draft, parameter - 1, draft.widthScale * first.offset, first.outline, twist);
        AddPoint(draft, parameter - 1, draft.widthScale * second.offset, second.outline, twist);
        JoinRing(draft, firstVertex);
    }
    return draft.Finish();
}

}
