/*
 * Ties a free swimmer's mind, body and skin together and turns its growth into a size. Assemble
 * has to come first, as Setup dresses the body and skin that it stores, and Setup before
 * SetGrowth, as the scaled size needs the world. A new size is handed on to the body, which
 * rescales itself.
 */
#include "creatures/free/CreatureRoot.h"
#include "creatures/free/CreatureWorld.h"
#include "creatures/free/HingeFlap.h"
#include "creatures/free/TrailSwimBody.h"
#include "creatures/free/TrailSwimWander.h"
#include "creatures/swimmers/BodySkinMaterial.h"
#include "engine/view/DebugLines.h"

namespace game {

using namespace engine;

CreatureRoot::CreatureRoot(Ref<CreatureProfile> profile) : profile_(std::move(profile)) {}

CreatureRoot::~CreatureRoot() = default;

void CreatureRoot::Assemble(SwimBodyParts parts, Ref<BodySkinMaterial> skin, Ref<HingeFlap> flap) {
    skin_ = std::move(skin);
    wander_ = GetGameObject().AddComponent<TrailSwimWander>(*this, std::move(flap));
    body_ = GetGameObject().AddComponent<TrailSwimBody>(*this, std::move(parts));
}

void CreatureRoot::Setup(const SpeciesAsset& asset, CreatureWorld& world, const AssetHandle& handle) {
    asset.Dress(body_->Parts().colliders, *skin_, world.settings);
    world_ = &world;
    assetHandle_ = handle;
}

float CreatureRoot::GetScaledSize() const { return size_ * GetWorld().scalePercent; }

// At 0.5, a kind of 200 to 300 cm gets 2.5 m, or 250 units at a scale of 100. Small steps add up,
// since they are measured from the last growth taken. NaN needs its own test because its
// comparison with 0.01 is false.
void CreatureRoot::SetGrowth(float growth) {
    constexpr float CentimetresPerMetre = 100;
    if (std::isnan(growth) || std::abs(growth_ - growth) <= 0.01f) return;
    growth_ = Mathf::Clamp01(growth);
    size_ = Mathf::Lerp(profile_->minSize, profile_->maxSize, growth_) / CentimetresPerMetre;
    body_->ApplySize();
}

void CreatureRoot::Start() {
    if (growth_ < 0) SetGrowth(0);
}

void CreatureRoot::SetKinematic(bool kinematic) { body_->SetKinematic(kinematic); }
void CreatureRoot::RequestUpwardDamping() { body_->RequestUpwardDamping(); }

void CreatureRoot::DrawGizmos() const {
    auto& bounds = wander_->GetBounds();
    DebugLines::DrawBox(bounds.center, bounds.extents, Color::white);
}

void CreatureRoot::OnDestroy() {
    Addressables::Release(assetHandle_);
    assetHandle_ = {};
}

}
