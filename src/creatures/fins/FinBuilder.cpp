#include "creatures/fins/FinBuilder.h"
#include "genome/FishDesign.h"
#include "genome/body/BoneWeightSource.h"
#include "genome/body/MeshSampler.h"

namespace game {

using namespace engine;

namespace {

/// How far a texture coordinate may lie outside the fin's region, as a fraction of it.
constexpr float UvOverhang = 0.05f;

bool IsMirrored(FinKind kind) { return kind == FinKind::MirroredPelvic || kind == FinKind::MirroredPectoral; }

/// From the plane of the fin's outline into design space.
Vector3 ToDesignSpace(const FishPart& fin, FinKind kind, const Vector2& point) {
    if (!fin.IsCrossPart()) return Vector3(point);
    return {fin.crossX, point.y, IsMirrored(kind) ? point.x : -point.x};
}

Vector2 AtlasUvOf(const FishPart& fin, const Vector2& point) {
    auto min = fin.IsCrossPart() ? fin.layout.crossBoundsMin : fin.layout.boundsMin;
    auto max = fin.IsCrossPart() ? fin.layout.crossBoundsMax : fin.layout.boundsMax;
    auto share = [](float offset, float size) { return size > 0 ? Mathf::Clamp(offset / size, -UvOverhang, 1 + UvOverhang) : 0; };
    return fin.region.MapUv(Vector2::Each(share, point - min, max - min));
}

/// Returns a ray's direction in bind space, before it is spread or folded.
Vector3 RestDirection(const FishPart& fin, FinKind kind, const Vector2& direction) {
    auto side = IsMirrored(kind) ? 1.0f : -1.0f;
    if (fin.IsCrossPart()) return Vector3(0, -direction.y, side * direction.x).Normalized();
    Vector3 flat(direction.x, -direction.y, 0);
    if (fin.kind != FinKind::Pelvic) return flat.Normalized();
    return (Quaternion::Euler({-side * fin.angle, 0, 0}) * flat).Normalized();
}

/// Euler angles by which a ray turns at a bend of 1.
struct RayTurns {
    Vector3 spread;
    Vector3 folded;
};

RayTurns TurnsOf(const FishPart& fin, FinKind kind) {
    switch (kind) {
        case FinKind::Dorsal: return {.spread = {0, 0, fin.spreadAngle}, .folded = {0, 0, -fin.foldAngle}};
        case FinKind::Pectoral: return {.spread = {0, fin.spreadAngle, 0}, .folded = {0, -fin.foldAngle, 0}};
        // The mirrored pectoral fin is blended the other way round: 1 spreads it.
        case FinKind::MirroredPectoral: return {.spread = {0, fin.foldAngle, 0}, .folded = {0, -fin.spreadAngle, 0}};
        default: return {.spread = {0, 0, -fin.spreadAngle}, .folded = {0, 0, fin.foldAngle}};
    }
}

float BendAt(const FishPart& fin, float share) {
    return fin.bendProfile && !fin.bendProfile->Segments().empty() ? -fin.bendProfile->YAt(share) : 0;
}

/// A caudal fin has its end factor in the middle, and its start factor at both edges.
float FirmnessAt(const FishPart& fin, float share) {
    return Mathf::Clamp01(Mathf::Lerp(fin.startFactor, fin.endFactor, fin.IsCaudal() ? std::sin(share * Mathf::PI) : share));
}

FinSurface Triangulate(std::span<const std::int32_t> rootVertices, std::int32_t pointsPerRay) {
    auto rayEnd = 2 * (pointsPerRay - 1);
    auto first = rootVertices.front();
    auto last = rootVertices.back();
    FinSurface surface{.triangles = {}, .corners = {first, first + rayEnd, last + rayEnd, last}};
    for (std::size_t i = 1; i < rootVertices.size(); ++i) {
        for (std::int32_t outer = 2; outer <= rayEnd; outer += 2) {
            auto here = rootVertices[i] + outer;
            auto beside = rootVertices[i - 1] + outer;
            surface.triangles.push_back({here - 2, beside, here});
            surface.triangles.push_back({beside - 2, beside, here - 2});
        }
    }
    return surface;
}

}

FinBuilder::FinBuilder(const MeshSampler& sampler, const BoneWeightSource& weightSource, ClothSim& sim, FinMesh& mesh)
    : surface_(sampler.Surface()), weightSource_(weightSource), sim_(sim), mesh_(mesh) {
    for (auto x : sampler.RingPositions())
        for (auto parameter : surface_.Design().sideOutline.ParametersAtX(x)) ringParameters_.push_back(parameter);
    std::sort(ringParameters_.begin(), ringParameters_.end());
}

std::vector<VectorRig*> FinBuilder::BuildMesh(const FishPart& fin, FinKind kind) {
    auto rays = LayOutRays(fin, surface_, ringParameters_);
    Grid grid{fin, kind};
    for (std::size_t i = 0; i < rays.size(); ++i) AddRay(grid, rays[i], float(i) / float(rays.size() - 1));
    auto surface = mesh_.AddSurface(Triangulate(grid.rootVertices, fin.layout.columnCount));
    for (std::size_t i = 1; i < rays.size(); ++i)
        if (rays[i].seam) AddSeam(surface, *rays[i].seam, grid.rootVertices[i - 1], grid.rootVertices[i]);
    return grid.anchors;
}

void FinBuilder::AddRay(Grid& grid, const FinRay& ray, float share) {
    auto& fin = grid.fin;
    auto sideUvOf = [&](const Vector2& point) {
        return fin.IsCrossPart() ? FishDesign::DesignOrigin : surface_.Design().ToNormalized(point);
    };

    auto& anchor = sim_.AddAnchor(AnchorOf(grid, ray, share));
    grid.anchors.push_back(&anchor);
    grid.rootVertices.push_back(mesh_.AddVertexPair(anchor, AtlasUvOf(fin, ray.base), sideUvOf(ray.base)));

    std::vector<TrailingPoint*> points;
    auto pointCount = std::size_t(fin.layout.columnCount - 1);
    for (std::size_t i = 0; i < pointCount; ++i) {
        auto place = Vector2::Lerp(ray.base, ray.tip, float(i + 1) / float(pointCount));
        auto& point = sim_.AddPoint(Place(ToDesignSpace(fin, grid.kind, place)), anchor, FirmnessAt(fin, share), !fin.large);
        mesh_.AddVertexPair(point, AtlasUvOf(fin, place), sideUvOf(place));
        sim_.AddLink(i == 0 ? RigLink(point, anchor) : RigLink(point, *points.back()));
        if (!grid.lastRay.empty()) sim_.AddLink(RigLink(point, *grid.lastRay[i]));
        points.push_back(&point);
    }
    grid.lastRay = std::move(points);
}

VectorRig::Setup FinBuilder::AnchorOf(const Grid& grid, const FinRay& ray, float share) const {
    auto& fin = grid.fin;
    auto base = ToDesignSpace(fin, grid.kind, ray.base);
    auto direction = RestDirection(fin, grid.kind, ray.direction);
    auto turns = TurnsOf(fin, grid.kind);
    auto bend = BendAt(fin, share);
    auto scale = weightSource_.GetScale();
    VectorRig::Setup setup{
        .id = std::int32_t(grid.kind),
        .point = Place(base),
        .weights = WeightAt(base),
        .spreadDirection = Quaternion::Euler(turns.spread * bend) * direction,
        .foldedDirection = Quaternion::Euler(turns.folded * bend) * direction,
        .length = Vector2::Distance(ray.base, ray.tip) * scale,
    };
    if (auto delta = surface_.BlendDeltaAt(base)) setup.offset = *delta * scale;
    if (fin.IsCrossPart()) {
        setup.altDirection = direction;
    } else if (!fin.IsCaudal()) {
        // The side outline's normal, with y upwards.
        auto& side = surface_.Design().sideOutline;
        auto tangent = side.TangentAt(side.ClosestParameter(ray.base)).Normalized();
        setup.altDirection = Vector3(tangent.y, tangent.x, 0);
    }
    return setup;
}

void FinBuilder::AddSeam(std::size_t surface, const Vector2& corner, std::int32_t previousRoot, std::int32_t root) {
    auto& anchor = sim_.AddAnchor({.point = Place(Vector3(corner)), .weights = WeightAt(Vector3(corner))});
    mesh_.AddTriangle(surface, {mesh_.AddVertexPairBetween(anchor, root, previousRoot), previousRoot, root});
}

Vector3 FinBuilder::Place(const Vector3& point) const {
    auto placed = (point + weightSource_.GetScaledOffset()) * weightSource_.GetScale();
    return {placed.x, -placed.y, placed.z};
}

BoneWeight FinBuilder::WeightAt(const Vector3& point) const { return weightSource_.GetPartWeight(point, BoneCode::Body, nullptr, 1); }

}
