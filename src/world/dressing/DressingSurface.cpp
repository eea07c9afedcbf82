/*
 * Places for pieces are drawn on triangles here, in two ways. For anchors, a surface holds a
 * part's triangles in the world; `Scatter` first lets every anchor claim pieces per triangle, and
 * only then draws their positions. The density counted on each triangle lasts between calls until
 * `ResetDensities`. For models, `ScatterOnPaintedTriangles` reads the vertex colours and needs no
 * anchors. Both use seeded generators, so equal input gives equal pieces.
 */
#include "world/dressing/DressingSurface.h"
#include "core/values/SeededRandom.h"
#include "geometry/Triangle.h"

namespace game {

using namespace engine;

namespace {

constexpr float SmallestArea = 0.0001f;
constexpr float MaxPaintedDensity = 10;
constexpr std::int32_t PaintedSetSeed = 1;

/// Rounds up with the chance of the fraction. Always makes one draw.
int DrawCount(float expected, SeededRandom& random) {
    // An expected 2.3 gives 2, and in three of ten cases 3. A negative value ends as 0 but still
    // uses its draw, which keeps the generator's sequence in step.
    auto whole = std::floor(expected);
    auto count = whole + (random.NextFloat01() < expected - whole ? 1 : 0);
    // The upper bound keeps the conversion to `int` in range, and a NaN fails the comparison and
    // gives 0.
    return count > 0 ? int(std::min(count, 1e9f)) : 0;
}

bool IsSound(const DressingAnchorData& anchor) {
    // One sum is enough to test all fields, since a NaN or an infinity in any of them makes it
    // non-finite. The scale must be positive because `FillBuckets` divides by its square.
    auto sum = anchor.position.SqrMagnitude() + anchor.normal.SqrMagnitude() + anchor.radius + anchor.densityCap + anchor.pieceScale;
    return std::isfinite(sum) && anchor.pieceScale > 0;
}

template <class Value> std::array<Value, 3> CornersOf(const std::vector<Value>& values, const std::int32_t* triangle) {
    return {values.at(std::size_t(triangle[0])), values.at(std::size_t(triangle[1])), values.at(std::size_t(triangle[2]))};
}

template <class Value> Value Blend(const std::array<Value, 3>& corners, const Vector2& place) {
    return PointOnTriangle(corners[0], corners[1], corners[2], place.x, place.y);
}

}

/// The pieces that are still to be placed, by triangle.
struct DressingSurface::Buckets {
    struct Bucket {
        std::vector<SeededRandom*> pieces;   ///< for each, the generator of the anchor that asked for it
        float scale = 0;
    };

    Map<int, Bucket> byTriangle;
    int room = 0;
};

// Corners, triangle data and centroids are filled in the same order, so one index fits all three.
// `FillBuckets` relies on this when it uses the indices that the search returns.
DressingSurface::DressingSurface(const Mesh& mesh, const Transform& transform) {
    auto vertices = mesh.Vertices();
    auto normals = mesh.Normals();
    for (auto& vertex : vertices) vertex = transform.TransformPoint(vertex);
    for (auto& normal : normals) normal = transform.TransformDirection(normal);

    auto indices = mesh.Triangles();
    std::vector<Vector3> centroids;
    for (std::size_t first = 0; first < indices.size(); first += 3) {
        auto& [a, b, c] = corners_.emplace_back(CornersOf(vertices, &indices[first]));
        auto facing = CornersOf(normals, &indices[first]);
        // The least area keeps degenerate triangles from having none. The normal is the mean
        // direction of the three corner normals, not that of the flat face.
        triangles_.push_back(
            {.area = std::max(TriangleArea(a, b, c), SmallestArea), .normal = (facing[0] + facing[1] + facing[2]).Normalized()});
        centroids.push_back((a + b + c) / 3);
    }
    centroids_.Build(centroids);
}

void DressingSurface::ResetDensities() {
    for (auto& triangle : triangles_) triangle.accumulatedDensity = 0;
}

std::vector<ScatterInstance> DressingSurface::Scatter(std::vector<DressingAnchor>& anchors, float coefficient, int maxCount) {
    if (triangles_.empty()) return {};
    // The buckets point into this list, so it must not grow beyond what is reserved.
    std::vector<SeededRandom> generators;
    generators.reserve(anchors.size());
    Buckets buckets{.byTriangle = {}, .room = maxCount};
    // The walk goes from the last anchor to the first, so later anchors claim their triangles
    // first. It also makes erasing simple: the iterator that `erase` returns is stepped back to
    // the next one to visit.
    for (auto anchor = anchors.end(); anchor != anchors.begin();) {
        --anchor;
        auto& random = generators.emplace_back(anchor->seed);
        if (!IsSound(*anchor) || !FillBuckets(*anchor, coefficient, random, buckets)) anchor = anchors.erase(anchor);
    }

    std::vector<ScatterInstance> instances;
    for (auto [index, bucket] : buckets.byTriangle) {
        for (auto random : bucket.pieces) {
            auto position = Blend(corners_[std::size_t(index)], Vector2{random->NextFloat01(), random->NextFloat01()});
            instances.push_back({position, triangles_[std::size_t(index)].normal, bucket.scale, random->GetSeed()});
        }
    }
    return instances;
}

bool DressingSurface::FillBuckets(const DressingAnchor& anchor, float coefficient, SeededRandom& random, Buckets& buckets) {
    auto centre = anchor.WorldPosition();
    auto direction = anchor.WorldNormal();
    // Larger pieces stand further apart: with a coefficient of 8, scale 1 aims at 8 per area and
    // scale 2 at 2.
    auto target = coefficient / (anchor.pieceScale * anchor.pieceScale);
    auto isNear = [&](const Vector3& corner) { return (corner - centre).SqrMagnitude() <= anchor.OuterRadius() * anchor.OuterRadius(); };
    neighbours_.clear();
    // The tree only narrows the choice by centroid. With a radius of 2 it looks 3 far, and the
    // corners are then tested against the outer radius.
    search_.WithinRadius(centroids_, centre, anchor.radius + 1, neighbours_);

    auto reached = false;
    for (auto index : neighbours_) {
        auto& triangle = triangles_[std::size_t(index)];
        // The anchor's direction points into the surface, so a triangle on the painted side has a
        // normal against it. Others, such as the far side of a thin part, are left out.
        if (Vector3::Dot(triangle.normal, direction) >= 0 || std::ranges::none_of(corners_[std::size_t(index)], isNear)) continue;
        // This is set before any counting, so an anchor whose triangles are already full is kept.
        reached = true;
        auto wanted = DrawCount(std::min(target - triangle.accumulatedDensity, anchor.densityCap) * triangle.area, random);
        auto earlier = buckets.byTriangle.TryGetValue(index);
        // Pieces that other anchors have put here in this call count towards the wish: of 5 wanted
        // with 3 present, 2 are added, or fewer if the room runs out.
        auto added = std::min(wanted - (earlier ? int(earlier->pieces.size()) : 0), buckets.room);
        if (added <= 0) continue;

        // All pieces on a triangle share one scale. It is the mean of the old value and the new,
        // whatever their numbers: 1, then 3, gives 2, and a further 4 gives 3.
        auto scale = earlier ? (earlier->scale + anchor.pieceScale) * 0.5f : anchor.pieceScale;
        auto& bucket = buckets.byTriangle.GetOrAdd(index);
        bucket.pieces.insert(bucket.pieces.end(), std::size_t(added), &random);
        bucket.scale = scale;
        triangle.accumulatedDensity += float(added);
        buckets.room -= added;
    }
    return reached;
}

ScatterSet ScatterOnPaintedTriangles(const Mesh& mesh, const Ref<SurfaceScatterSettings>& settings, float growth, float scale) {
    ScatterSet set{.settings = settings, .instances = {}, .seed = PaintedSetSeed};
    if (mesh.Colors().empty() || mesh.Normals().empty()) return set;
    auto pieceScale = Mathf::Lerp(settings->scaleAtSmallest, settings->scaleAtLargest, growth);
    auto density = Mathf::Lerp(settings->DensityAtSmallest(pieceScale), settings->DensityAtLargest(pieceScale), growth);
    std::vector<float> reds;
    for (Color colour : mesh.Colors()) reds.push_back(colour.r);

    // All counts are drawn before the first place.
    SeededRandom random(0);
    auto indices = mesh.Triangles();
    std::vector<const std::int32_t*> triangleOfPiece;
    for (std::size_t first = 0; first < indices.size(); first += 3) {
        auto triangle = &indices[first];
        if (std::ranges::min(CornersOf(reds, triangle)) < 0.1f) continue;
        auto [a, b, c] = CornersOf(mesh.Vertices(), triangle);
        // Places stay in the mesh's space, but the area is measured at its size in the world, so a
        // scale of 2 gives four times the pieces.
        auto area = std::max(TriangleArea({}, (b - a) * scale, (c - a) * scale), SmallestArea);
        triangleOfPiece.insert(triangleOfPiece.end(), std::size_t(DrawCount(std::min(density, MaxPaintedDensity) * area, random)),
                               triangle);
    }
    for (auto triangle : triangleOfPiece) {
        Vector2 place{random.NextFloat01(), random.NextFloat01()};
        // The scale varies by about a tenth either way and is multiplied by the red at that place.
        // A draw of 100 with a piece scale of 2 and a red of 0.5 gives 1.
        set.instances.push_back({.position = Blend(CornersOf(mesh.Vertices(), triangle), place),
                                 .normal = Blend(CornersOf(mesh.Normals(), triangle), place).Normalized(),
                                 .scale = float(random.Range(90, 110)) * pieceScale * 0.01f * Blend(CornersOf(reds, triangle), place)});
    }
    return set;
}

}
