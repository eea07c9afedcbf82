#include "creatures/swimmers/FishBody.h"
#include "creatures/prefabs/PrefabSettings.h"
#include "creatures/swimmers/BodySkinMaterial.h"
#include "creatures/swimmers/SwimBody.h"
#include "creatures/swimmers/SwimWander.h"
#include "engine/assets/loading/Addressables.h"
#include "engine/physics/Joint.h"
#include "engine/scene/Time.h"
#include "engine/view/SkinnedMeshRenderer.h"

namespace game {

using namespace engine;

FishBody::FishBody(Ref<SwimmerEntry> definition, const std::array<FinPoses, 4>& finPoses)
    : definition_(std::move(definition)), finPoses_(finPoses) {}

FishBody::~FishBody() = default;

void FishBody::Assemble(SwimBodyParts parts, Ref<BodySkinMaterial> skin, Ref<AngleServo> servo) {
    skin_ = std::move(skin);
    wander_ = GetGameObject().AddComponent<SwimWander>(*this, std::move(servo));
    body_ = GetGameObject().AddComponent<SwimBody>(*this, std::move(parts));
}

void FishBody::Setup(const SpeciesAsset& asset, const PrefabSettings& settings, const AssetHandle<SpeciesAsset>& handle) {
    Configure(asset, settings);
    assetHandle_ = handle;
}

void FishBody::Configure(const SpeciesAsset& asset, const PrefabSettings& settings) {
    auto& parts = body_->Parts();
    asset.Dress(parts.colliders, *skin_, settings);
    body_->obstacleMask = settings.obstacleMask;
    fins_.clear();
    for (std::size_t fin = 0; fin < finPoses_.size(); ++fin) {
        auto bone = std::size_t(parts.finSegments[fin]);
        fins_.emplace_back(parts.segments.at(bone)->GetGameObject().GetComponent<TwoParentBlend>(), parts.segments.at(bone + 1),
                           finPoses_[fin]);
    }
}

SwimBody& FishBody::Body() const { return *body_; }
SwimWander& FishBody::Wander() const { return *wander_; }
SkinnedMeshRenderer& FishBody::Skin() const { return *skin_->GetRenderer(); }
Vector3 FishBody::GetCenterPosition() const { return body_->MiddlePosition(); }
void FishBody::SetFrozen(bool frozen) { body_->SetFrozen(frozen); }

void FishBody::SetGrowth(float growth) {
    if (std::isnan(growth) || std::abs(growth_ - Mathf::Clamp01(growth)) <= 0.01f) return;
    growth_ = Mathf::Clamp01(growth);
    growthCurve_ = std::pow(growth_, 0.75f);
    size_ = (definition_->maxSize - SmallestSize) * growth_ + SmallestSize;
    body_->Resize();
}

Ref<Texture> FishBody::GetTexture() const { return textureSwap_.GetOwnTexture(*skin_->GetMaterial()); }
void FishBody::SetTemporaryTexture(const Ref<RenderTexture>& texture) { textureSwap_.Show(skin_->GetMaterial(), texture); }
void FishBody::RestoreTexture() { textureSwap_.Restore(); }

void FishBody::Start() {
    if (growth_ < 0) SetGrowth(0);
}

void FishBody::Update() {
    if (body_->IsFrozen()) return;
    for (auto& fin : fins_) fin.Update(Time::DeltaTime());
}

void FishBody::OnDestroy() {
    RestoreTexture();
    Addressables::Release(std::exchange(assetHandle_, {}));
}

}
