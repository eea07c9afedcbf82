/*
 * Brush strokes become anchors here: a ray is cast at the part's colliders, the hit is moved by
 * `landing` where that is set, and the point then either refreshes the anchors already there or
 * gains a new one. A wide stroke first recurses into four narrower ones. The anchor list belongs
 * to the caller and is changed in place, so references into it may not survive a stroke.
 */
#include "world/dressing/AnchorPainter.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Random.h"
#include "world/ScenePart.h"

namespace game {

using namespace engine;

static constexpr float RayLength = 10000;

bool AnchorPainter::PaintAlongRay(const Ray& ray, const DressingStroke& stroke) {
    // The spread is halved until it falls below the limit. A spread of 8 gives four rays 4 away,
    // and each of those gives four more 2 away, so 16 of the narrowest rays are cast.
    if (stroke.spread >= DressingStroke::SmallestSplitSpread) {
        auto narrower = stroke;
        narrower.spread /= 2;
        auto added = false;
        for (auto& side : Split(ray, ray.direction, narrower.spread)) added |= PaintAlongRay(side, narrower);
        if (added) return true;
    }

    auto hit = NearestHit(ray);
    if (!hit) return false;
    auto point = landing ? landing(*hit) : *hit;
    // Repainting counts as adding nothing, so over old anchors a wide stroke goes on to cast its
    // own ray too.
    if (Repaint(point, ray.direction, stroke)) return false;
    Add(point, ray.direction, stroke, DrawSeed());
    return true;
}

std::array<Ray, 4> AnchorPainter::Split(const Ray& ray, const Vector3& view, float distance) {
    auto rotation = Quaternion::LookRotation(view);
    auto towards = [&](const Vector3& side) { return Ray(ray.origin + rotation * side * distance, ray.direction); };
    return {towards(Vector3::up), towards(-Vector3::up), towards(Vector3::right), towards(-Vector3::right)};
}

bool AnchorPainter::Repaint(const Vector3& point, const Vector3& direction, const DressingStroke& stroke) {
    constexpr auto Radius = DressingAnchor::PaintedRadius;
    auto position = DressingAnchor::PositionOn(part_.GetTransform(), point);
    auto normal = part_.GetTransform().InverseTransformDirection(direction);
    auto found = false;
    for (auto& anchor : anchors_) {
        // The distance must be less than 2. At exactly 2 the point gets an anchor of its own.
        if (!anchor.FacesAlong(normal) || !((anchor.position - position).SqrMagnitude() < Radius * Radius)) continue;
        anchor.densityCap = stroke.densityCap;
        anchor.pieceScale = stroke.pieceScale;
        found = true;
    }
    return found;
}

int AnchorPainter::DrawSeed() { return Random::Range(0, 10'000'000); }

void AnchorPainter::Add(const Vector3& point, const Vector3& direction, const DressingStroke& stroke, int seed) {
    DressingAnchorData data{
        .position = DressingAnchor::PositionOn(part_.GetTransform(), point),
        .radius = DressingAnchor::PaintedRadius,
        .densityCap = stroke.densityCap,
        .seed = seed,
        .pieceScale = stroke.pieceScale,
        .normal = part_.GetTransform().InverseTransformDirection(direction),
    };
    anchors_.emplace_back(data, part_);
}

std::optional<Vector3> AnchorPainter::NearestHit(const Ray& ray) const {
    std::optional<RaycastHit> nearest;
    for (auto& collider : part_.Colliders()) {
        auto hit = collider->Raycast(ray, RayLength);
        if (hit && (!nearest || hit->distance < nearest->distance)) nearest = hit;
    }
    return nearest ? std::optional(nearest->point) : std::nullopt;
}

}
