/*
 * Sets up the drawing of one school and carries it along a quadratic curve that is cut into
 * straight segments. Each frame advances by time and speed, passing as many segment ends as the
 * distance covers, and turns smoothly towards the next segment. Reaching beyond the last one draws
 * a new curve and jumps to its start.
 */
#include "dives/shoals/ShoalMover.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/MeshRenderer.h"
#include "rendering/ShaderNames.h"

namespace game {

using namespace engine;

/// The fraction of the paths that also swing out of the region sideways.
static constexpr float DetourChance = 0.33f;

void ShoalMover::Init(const ShoalMesh& shoal, const Material& baseMaterial, const ShoalSettings& settings, const Bounds& region,
                      float margin) {
    mesh_ = shoal.mesh;
    material_ = New<Material>(baseMaterial);
    material_->SetFloat(ShaderProperties::BeatRate, settings.speed / 10);
    material_->SetFloat(ShaderProperties::BodyWaves, 3);
    material_->SetFloat(ShaderProperties::TailSwing, settings.fishSize * 0.13f);

    auto renderer = GetGameObject().AddComponent<MeshRenderer>();
    renderer->SetSharedMaterial(material_);
    renderer->receiveShadows = false;
    renderer->shadowCastingMode = ShadowCastingMode::Off;
    // The vertices all lie around the origin until the shader moves them, so bounds taken from
    // them would be too small and the school could be culled while in view.
    renderer->SetLocalBounds(shoal.localBounds);
    GetGameObject().AddComponent<MeshFilter>(mesh_);

    speed_ = settings.speed;
    region_ = region;
    margin_ = margin;
    // The path is drawn from the region and the margin, so both must be set before.
    PlanPath();
}

std::array<Vector3, 3> ShoalMover::DrawCurve() const {
    auto start = Random::InsideBounds(region_);
    auto control = Random::InsideBounds(region_);
    auto end = Random::InsideBounds(region_);
    auto low = region_.Min() - Vector3::one * margin_;
    auto high = region_.Max() + Vector3::one * margin_;

    // Sides 0 and 1 run along x, 2 and 3 along z, and the odd ones run backwards: side 1 goes from
    // the high x to the low x.
    auto side = Random::Range(0, 4);
    auto along = side < 2 ? &Vector3::x : &Vector3::z;
    auto across = side < 2 ? &Vector3::z : &Vector3::x;
    start.*along = low.*along;
    end.*along = high.*along;
    if (side % 2 == 1) std::swap(start.*along, end.*along);
    // The control point only pulls the curve: halfway, the path is a quarter start, half control
    // point and a quarter end.
    if (Random::Value() < DetourChance) control.*across = Random::Value() > 0.5f ? low.*across : high.*across;
    return {start, control, end};
}

void ShoalMover::PlanPath() {
    auto [start, control, end] = DrawCurve();
    for (std::size_t index = 0; index < points_.size(); ++index) {
        // The points outnumber the segments by one, so t reaches exactly 1 at the last point.
        auto t = float(index) / SegmentCount;
        points_[index] = start * ((1 - t) * (1 - t)) + control * (2 * t * (1 - t)) + end * (t * t);
    }
    segment_ = 0;
    GetTransform().SetPosition(points_[0]);
    GetTransform().LookAt(points_[1]);
}

void ShoalMover::Advance(float distance) {
    auto position = GetTransform().Position();
    auto remaining = Vector3::Distance(position, points_[segment_ + 1]);
    // With 2 remaining, a distance of 5 and a next segment of 4, the school passes the point and
    // ends 3 into that segment.
    while (distance > remaining) {
        if (++segment_ == SegmentCount) return PlanPath();
        distance -= remaining;
        position = points_[segment_];
        remaining = Segment(segment_).Magnitude();
    }

    auto direction = Segment(segment_).Normalized();
    GetTransform().SetPosition(position + direction * distance);
    if (segment_ + 1 < SegmentCount) {
        // The share grows from 0 at the segment's start to 1 at its end, so the heading does not
        // jump at the points. With 1 of 4 left it is 0.75.
        auto share = Mathf::InverseLerp(Segment(segment_).Magnitude(), 0, remaining - distance);
        direction = Vector3::Slerp(direction, Segment(segment_ + 1).Normalized(), share);
    }
    GetTransform().SetRotation(Quaternion::LookRotation(direction));
}

void ShoalMover::Update() {
    if (mesh_ && !paused_) Advance(Time::DeltaTime() * speed_);
}

void ShoalMover::OnDestroy() {
    // The mesh was taken over in `Init`, so it is destroyed here along with the material copy.
    Destroy(std::exchange(mesh_, {}));
    Destroy(std::exchange(material_, {}));
}

}
