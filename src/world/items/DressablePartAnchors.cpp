#include "core/values/SeededRandom.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Random.h"
#include "world/items/DressablePart.h"

namespace game {

using namespace engine;

namespace {

constexpr int MaxSeedingStrokes = 100;
constexpr float SeedingSpread = 10;
constexpr float SeedingArea = 314.15927f;   ///< that of one stroke
constexpr float SmallestSplitSpread = 3;

/// Whether the anchor was painted from the side that a ray of this direction, in the item's space, comes from.
bool FacesAlike(const DressingAnchor& anchor, const Vector3& direction) { return Vector3::Dot(direction, anchor.normal) >= 0; }

}

void DressablePart::SeedAnchors(const SeedingRequest& request, SeededRandom& random) {
    if (!paintAllowed_ || request.candidates.empty()) return;
    auto strokes = std::min(Mathf::RoundToInt(size_ * size_ / SeedingArea * Mathf::Clamp01(2 * request.coverage)), MaxSeedingStrokes);
    for (int stroke = 0; stroke < strokes; ++stroke) {
        auto& settings = request.candidates[std::size_t(random.Range(0, int(request.candidates.size())))];
        auto direction = random.NextDirection();
        PaintByRay(Ray(GetPosition() - direction * (size_ + 10), direction),
                   {.spread = SeedingSpread,
                    .densityCap = Mathf::Lerp(settings->densityCoefficientSmall, settings->densityCoefficientLarge, request.coverage),
                    .pieceScale = Mathf::LerpUnclamped(settings->scaleAtSmallest, settings->scaleAtLargest, request.scaleMix)},
                   settings);
    }
}

void DressablePart::PaintByRay(const Ray& ray, const DressingStroke& stroke, const Ref<SurfaceScatterSettings>& settings) {
    // An infinite spread would be halved for ever.
    if (dressing_.IsEnabled() && std::isfinite(stroke.spread)) PlaceAnchorsByRay(ray, stroke, dressing_.AnchorsOf(settings));
}

bool DressablePart::PlaceAnchorsByRay(const Ray& ray, const DressingStroke& stroke, std::vector<DressingAnchor>& anchors) {
    if (stroke.spread >= SmallestSplitSpread) {
        auto narrower = stroke;
        narrower.spread /= 2;
        auto view = Quaternion::LookRotation(ray.direction);
        auto placed = false;
        for (auto& side : {Vector3::up, -Vector3::up, Vector3::right, -Vector3::right})
            placed |= PlaceAnchorsByRay(Ray(ray.origin + view * side * narrower.spread, ray.direction), narrower, anchors);
        if (placed) return true;
    }

    auto hit = NearestHit(ray);
    if (!hit) return false;
    auto position = DressingAnchor::PositionOn(GetTransform(), *hit);
    auto direction = GetTransform().InverseTransformDirection(ray.direction);
    constexpr auto Radius = DressingAnchor::PaintedRadius;
    auto isTaken = false;
    for (auto& anchor : anchors) {
        if (!FacesAlike(anchor, direction) || !((anchor.position - position).SqrMagnitude() < Radius * Radius)) continue;
        anchor.densityCap = stroke.densityCap;
        anchor.pieceScale = stroke.pieceScale;
        isTaken = true;
    }
    if (isTaken) return false;
    anchors.emplace_back(DressingAnchorData{.position = position,
                                            .radius = Radius,
                                            .densityCap = stroke.densityCap,
                                            .seed = Random::Range(0, 10'000'000),
                                            .pieceScale = stroke.pieceScale,
                                            .normal = direction},
                         *this);
    return true;
}

std::optional<Vector3> DressablePart::NearestHit(const Ray& ray) const {
    std::optional<RaycastHit> nearest;
    for (auto& collider : colliders_) {
        auto hit = collider->Raycast(ray, 10000);
        if (hit && (!nearest || hit->distance < nearest->distance)) nearest = hit;
    }
    return nearest ? std::optional(nearest->point) : std::nullopt;
}

void DressablePart::EraseNear(const Ray& ray, const Vector3& point, float radius, const Ref<SurfaceScatterSettings>& settings) {
    auto position = DressingAnchor::PositionOn(GetTransform(), point);
    auto direction = GetTransform().InverseTransformDirection(ray.direction);
    dressing_.EraseAnchors(settings, [&](const DressingAnchor& anchor) {
        return FacesAlike(anchor, direction) && Vector3::Distance(anchor.position, position) < radius + DressingAnchor::PaintedRadius;
    });
}

void DressablePart::RebuildDressing() {
    OnHostCleared();
    OnHostRebuilt();
}

}
