/*
 * Places and removes the anchors from which a part's dressing grows. Seeding is painting with
 * random rays: `SeedAnchors` aims them at the part and hands them to `PaintByRay`, as a brush
 * would do one by one.
 */
#include "core/values/SeededRandom.h"
#include "world/dressing/AnchorPainter.h"
#include "world/items/DressablePart.h"

namespace game {

using namespace engine;

namespace {

constexpr int MaxSeedingStrokes = 100;
constexpr float SeedingSpread = 10;
constexpr float StrokeArea = 314.15927f;

}

void DressablePart::SeedAnchors(const SeedingRequest& request, SeededRandom& random) {
    if (!paintAllowed_ || request.candidates.empty()) return;
    // Size 100 gives 10000 / 314.16, so 32 strokes from a coverage of 0.5 upwards and 16 at 0.25.
    // A size of 12 rounds to none.
    auto strokes = std::min(Mathf::RoundToInt(size_ * size_ / StrokeArea * Mathf::Clamp01(2 * request.coverage)), MaxSeedingStrokes);
    for (int stroke = 0; stroke < strokes; ++stroke) {
        auto& settings = request.Pick(random);
        auto direction = random.NextDirection();
        // Starts farther from the item's position than its whole size and points back at it.
        PaintByRay(Ray(GetPosition() - direction * (size_ + 10), direction), request.StrokeFor(*settings, SeedingSpread), settings);
    }
}

void DressablePart::PaintByRay(const Ray& ray, const DressingStroke& stroke, const Ref<SurfaceScatterSettings>& settings) {
    // An infinite spread would be halved for ever.
    if (!dressing_.IsEnabled() || !std::isfinite(stroke.spread)) return;
    AnchorPainter(*this, dressing_.AnchorsOf(settings)).PaintAlongRay(ray, stroke);
}

// Anchors are kept in the item's own space, so point and direction are converted before they are
// compared.
void DressablePart::EraseNear(const Ray& ray, const Vector3& point, float radius, const Ref<SurfaceScatterSettings>& settings) {
    auto position = DressingAnchor::PositionOn(GetTransform(), point);
    auto direction = GetTransform().InverseTransformDirection(ray.direction);
    dressing_.EraseAnchors(settings, [&](const DressingAnchor& anchor) {
        return anchor.FacesAlong(direction) && Vector3::Distance(anchor.position, position) < radius + DressingAnchor::PaintedRadius;
    });
}

// Runs the steps of a host that is cleared and then rebuilt, in that order. The anchors themselves
// stay.
void DressablePart::RebuildDressing() {
    OnHostCleared();
    OnHostRebuilt();
}

}
