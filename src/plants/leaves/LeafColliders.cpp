/*
 * Derives collision shapes for segments of a leaf from the two edge curves of its `LeafShape`. For
 * a stalked leaf, `BuildSegmentHull` clips both edges to the segment, gives the outline a
 * thickness and joins it up as a prism. For a ribbon, `GetRibbonSegmentRadius` only measures the
 * width at the segment's ends. Both walk the curves from front to back, so the points must be in
 * ascending order of x.
 */
#include "engine/assets/Mesh.h"
#include "engine/system/Debug.h"
#include "plants/leaves/LeafMeshService.h"

namespace game {

using namespace engine;

namespace {

using Curve = LeafShape::Curve;

// In the units of the edges.
constexpr float MaxHalfThickness = 0.0125f;
// Edges that start closer together than this count as meeting in one point.
constexpr float SharedStartDistance = 0.01f;

/// Returns the point at `x` of the segment that ends in the point `index`.
Vector2 Crossing(const Curve& curve, std::size_t index, float x) {
    // The first point has no segment before it, so it stands for everything in front of the curve.
    if (index == 0) return curve.front();
    return Vector2::Lerp(curve[index - 1], curve[index], Mathf::InverseLerp(curve[index - 1].x, curve[index].x, x));
}

// Keeps the points between start and end and adds one on each cut. Points at 0, 0.4 and 1, clipped
// to 0.2 and 0.7, give 0.2, 0.4 and 0.7. A curve that stops before the end gets no point there,
// and one that lies wholly before the start gives an empty result.
Curve ClipCurve(const Curve& curve, float start, float end) {
    Curve clipped;
    for (std::size_t i = 0; i < curve.size(); ++i) {
        if (curve[i].x < start) continue;
        if (clipped.empty() && i > 0) clipped.push_back(Crossing(curve, i, start));
        if (curve[i].x >= end) {
            clipped.push_back(Crossing(curve, i, end));
            break;
        }
        clipped.push_back(curve[i]);
    }
    return clipped;
}

// The sign of y is dropped, so it serves the edges on either side. Beyond the last point the width
// stays as it is there; an empty edge makes `at` throw.
float HalfWidthAt(const Curve& edge, float x) {
    for (std::size_t i = 0; i < edge.size(); ++i)
        if (edge[i].x > x) return std::abs(Crossing(edge, i, x).y);
    return std::abs(edge.at(edge.size() - 1).y);
}

/// Each point has its bottom vertex and then its top vertex; the points of the first edge come first.
std::vector<std::int32_t> PrismTriangles(const Curve& first, const Curve& second, bool hasStartCap) {
    std::vector<std::int32_t> indices;
    // Each step along an edge takes 4 triangles and each cap 2. Two edges of 3 points with a start
    // cap give 4 * 4 + 4 = 20 triangles, or 60 indices.
    indices.reserve(12 * (first.size() + second.size()) - (hasStartCap ? 12 : 18));
    auto add = [&](int a, int b, int c) { indices.insert(indices.end(), {a, b, c}); };
    auto firstB = 2 * int(first.size());
    auto lastA = firstB - 2;
    auto lastB = firstB + 2 * (int(second.size()) - 1);

    // Bottom and top advance along whichever edge has the nearer next point.
    for (int a = 0, b = firstB; a < lastA || b < lastB;) {
        // The test for `lastB` comes first and keeps the look-ahead within the second edge, as `a
        // < lastA` does for the first. A second edge of one point is finished from the start.
        if (b == lastB || (a < lastA && first[std::size_t(a / 2 + 1)].x <= second[std::size_t((b - firstB) / 2 + 1)].x)) {
            add(b, a, a + 2);
            add(b + 1, a + 3, a + 1);
            a += 2;
        } else {
            add(b + 2, b, a);
            add(b + 3, a + 1, b + 1);
            b += 2;
        }
    }
    // The two edges run the same way on opposite sides, so their walls are wound in opposite
    // orders to face outwards.
    for (int a = 2; a <= lastA; a += 2) {
        add(a, a - 2, a - 1);
        add(a - 1, a + 1, a);
    }
    for (int b = firstB + 2; b <= lastB; b += 2) {
        add(b, b - 1, b - 2);
        add(b - 1, b, b + 1);
    }
    add(lastB, lastA + 1, lastB + 1);
    add(lastA + 1, lastB, lastA);
    if (hasStartCap) {
        add(firstB, firstB + 1, 1);
        add(1, 0, firstB);
    }
    return indices;
}

}

Ref<Mesh> LeafMeshService::BuildSegmentHull(const LeafShape& shape, float length, float widthScale, float halfThickness,
                                            float startFraction, float endFraction) {
    if (shape.kind != LeafShapeKind::Stalked) {
        Debug::LogError("Can't cut a hull from a leaf of the kind Ribbon.");
        return {};
    }
    startFraction = Mathf::Clamp01(startFraction);
    endFraction = Mathf::Clamp01(endFraction);
    // An empty or reversed range gives no mesh, so callers must expect an empty result.
    if (Mathf::Approximately(startFraction, endFraction) || endFraction < startFraction) return {};

    auto edgeLength = shape.firstEdge.at(shape.firstEdge.size() - 1).x;
    // Both edges are cut at the same x, measured by the length of the first.
    auto end = endFraction * edgeLength;
    auto first = ClipCurve(shape.firstEdge, startFraction * edgeLength, end);
    auto second = ClipCurve(shape.secondEdge, startFraction * edgeLength, end);
    if (first.size() < 2 || second.size() < 2) return {};
    auto sharesStart = Vector2::Distance(first.front(), second.front()) < SharedStartDistance;
    // Keeps the common point once, in the first edge.
    if (sharesStart) second.erase(second.begin());

    // The ripple pulls the edges of the real leaf inwards.
    widthScale *= 1 - shape.noiseAmplitude;
    auto scale = length / edgeLength;
    // The cap is in units of the edges and grows with the leaf.
    auto height = std::min(halfThickness, MaxHalfThickness) * scale;
    std::vector<Vector3> vertices;
    vertices.reserve(2 * (first.size() + second.size()));
    // The order that `PrismTriangles` expects: edge by edge, bottom before top. The segment's end
    // lies at x = 0 and the rest at negative x: a leaf of length 2, cut from 0.25 to 0.5, spans
    // -0.5 to 0.
    for (auto curve : {&first, &second})
        for (auto& point : *curve)
            for (auto y : {-height, height}) vertices.emplace_back(point.x * scale - end * scale, y, point.y * scale * widthScale);

    auto hull = New<Mesh>();
    hull->SetVertices(vertices);
    hull->SetTriangles(PrismTriangles(first, second, !sharesStart));
    return hull;
}

float LeafMeshService::GetRibbonSegmentRadius(const LeafShape& shape, float length, float widthScale, float startFraction,
                                              float endFraction) {
    if (shape.kind != LeafShapeKind::Ribbon) {
        Debug::LogError("Can't measure a ribbon's radius on a leaf of the kind Stalked.");
        return 0;
    }
    // Unlike for the hull, the fractions may come in either order. They are used directly as x on
    // the edges.
    auto start = Mathf::Clamp01(std::min(startFraction, endFraction));
    auto end = Mathf::Clamp01(std::max(startFraction, endFraction));
    auto widthAt = [&](float x) { return HalfWidthAt(shape.firstEdge, x) + HalfWidthAt(shape.secondEdge, x); };
    // Takes the wider end: widths of 0.1 and 0.08 on a leaf of length 2 give a radius of 0.1 at a
    // width scale of 1.
    return std::max(widthAt(start < 0.001f ? 0 : start), widthAt(end > 0.999f ? 1 : end)) * 0.5f * length * widthScale;
}

}
