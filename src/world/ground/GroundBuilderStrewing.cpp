// Where the anchors of a ground's dressing go. Saves store only the seed: another order of random numbers changes players' tanks.
#include "core/values/SeededRandom.h"
#include "engine/physics/Collider.h"
#include "engine/view/MeshFilter.h"
#include "world/dressing/AnchorPainter.h"
#include "world/dressing/DressingObject.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float SeedingSpread = 20;
constexpr float StrokeArea = 1256.6371f;
constexpr int MaxStrokesInCircle = 50;
constexpr int MaxStrokesInArea = 250;
constexpr float StrayShare = 0.1f;
constexpr float DropHeight = 1000;

int StrokesFor(const SeedingRequest& request, float radiusX, float radiusZ, int limit) {
    if (request.candidates.empty()) return 0;
    return std::min(Mathf::CeilToInt(radiusX * radiusZ * Mathf::PI / StrokeArea * Mathf::Clamp01(request.coverage * 2)), limit);
}

float DrawAngle(SeededRandom& random) { return random.NextFloat01() * 2 * Mathf::PI; }

float RandomSigned(SeededRandom& random) { return (random.NextFloat01() - 0.5f) * 2; }

/// Returns an offset in the ellipse, more often near its centre. A few stray beyond it, or into the corners of its rectangle.
Vector2 DrawOffset(const Vector2& radii, SeededRandom& random) {
    auto angle = DrawAngle(random);
    if (random.NextFloat01() < StrayShare) {
        auto x = RandomSigned(random) * radii.x;
        return {x, RandomSigned(random) * radii.y};
    }
    auto reach = radii * random.NextFloat01();
    if (random.NextFloat01() < StrayShare) reach = reach * 1.2f;
    return {std::sin(angle) * reach.x, std::cos(angle) * reach.y};
}

}

void GroundBuilder::ScatterInCircle(const SeedingRequest& request, SeededRandom& random, const Vector3& centre, float radius) {
    auto strokes = StrokesFor(request, radius, radius, MaxStrokesInCircle);
    for (int stroke = 0; stroke < strokes; ++stroke) {
        auto& settings = request.Pick(random);
        auto angle = DrawAngle(random);
        auto share = random.NextFloat01();
        Vector3 origin(centre.x + std::sin(angle) * radius * share, GetHost()->GetTopHeight() * share,
                       centre.z + std::cos(angle) * radius * share);
        AddScatter(Ray(origin, Vector3::down), request.StrokeFor(*settings, SeedingSpread), settings);
    }
}

void GroundBuilder::ScatterInArea(const SeedingRequest& request, const SeedingArea& area, SeededRandom& random, bool mirrored) {
    auto host = GetHost();
    auto volume = host->GetVolumeBounds();
    auto centre = volume.Min() + Vector3::Scale(volume.Size(), {mirrored ? 1 - area.x : area.x, 0, area.y});
    Vector2 radii(area.radiusX * volume.Size().x, area.radiusY * volume.Size().z);
    auto strokes = StrokesFor(request, radii.x, radii.y, MaxStrokesInArea);
    for (int stroke = 0; stroke < strokes; ++stroke) {
        auto& settings = request.Pick(random);
        auto offset = DrawOffset(radii, random);
        Vector3 origin(centre.x + offset.x, host->GetTopHeight(), centre.z + offset.y);
        AddScatter(Ray(origin, Vector3::down), request.StrokeFor(*settings, SeedingSpread), settings);
    }
}

void GroundBuilder::ScatterAlongRay(const Ray& ray, const DressingStroke& stroke, std::vector<DressingAnchor>& anchors) {
    auto hit = RaycastGround(ray);
    if (stroke.spread >= DressingStroke::SmallestSplitSpread) {
        auto narrower = stroke;
        narrower.spread /= 2;
        for (auto& side : AnchorPainter::Split(ray, hit ? -hit->normal : ray.direction, narrower.spread))
            ScatterAlongRay(side, narrower, anchors);
    } else if (hit) {
        AnchorPainter painter(*this, anchors);
        auto seed = AnchorPainter::DrawSeed();
        if (!painter.Repaint(hit->point, Vector3::down, stroke)) painter.Add(hit->point, Vector3::down, stroke, seed);
    }
}

void GroundBuilder::ReprojectScatter() {
    // The collider also stands while new textures are on their way.
    if (colliders_.empty()) return;
    dressing_.InvalidateSurface();
    for (auto& settings : dressing_.Anchors().KeysToArray()) {
        for (auto& anchor : dressing_.AnchorsOf(settings)) {
            auto place = anchor.WorldPosition();
            if (auto hit = colliders_.front()->Raycast(Ray({place.x, DropHeight, place.z}, Vector3::down), 2 * DropHeight))
                anchor.position = DressingAnchor::PositionOn(GetTransform(), hit->point);
        }
    }
    world_->RequestRefresh();
}

void GroundBuilder::BuildScatterMeshes() {
    StrewnPart::BuildScatterMeshes();
    for (auto [settings, object] : dressing_.PaintedObjects())
        if (Alive(object)) object->EnableMaterialKeyword();
    ShadeUnderPlants();
}

void GroundBuilder::ShadeUnderPlants() {
    if (!generatedMesh_) return;
    std::vector<Vector3> vertices;
    for (auto [settings, object] : dressing_.PaintedObjects()) {
        if (!settings->inFirstGroup || !Alive(object)) continue;
        auto& plants = object->GetMeshFilter()->sharedMesh->Vertices();
        vertices.insert(vertices.end(), plants.begin(), plants.end());
    }
    if (!vertices.empty() || !generatedMesh_->UVs(2).empty()) surface_.FillShade(*generatedMesh_, vertices);
}

}
