#include "creatures/walkers/WalkerModelHolder.h"
#include "creatures/prefabs/HolderSpawning.h"
#include "creatures/walkers/LeggedWalker.h"
#include "creatures/walkers/WalkerBrain.h"
#include "creatures/walkers/WalkerRegistry.h"
#include "engine/view/SkinnedMeshRenderer.h"

namespace game {

using namespace engine;

Ref<WalkerModelHolder> WalkerModelHolder::Create(const Ref<WalkerEntry>& entry, const Ref<SceneHost>& host) {
    return CreateModelHolder<WalkerModelHolder>("Walker ", entry, host);
}

Ref<WalkerModelHolder> WalkerModelHolder::SpawnByName(std::string_view name, const Ref<SceneHost>& host) {
    return SpawnModelHolder<WalkerModelHolder, WalkerRegistry>(name, host);
}

WalkerModelHolder::WalkerModelHolder(const Ref<WalkerEntry>& entry) : ModelHolder(entry) {}

void WalkerModelHolder::TakeModel(const Ref<LeggedWalker>& walker) {
    if (!Alive(walker)) return;
    if (walker_) throw InvalidOperationError("The holder has a walker already.");
    walker_ = walker;
    Adopt(walker->GetGameObject(), walker->Skin());
}

void WalkerModelHolder::SetPosition(const Vector3& position) {
    if (Alive(walker_)) walker_->TeleportPosition(position);
    else GetTransform().SetPosition(position);
}

void WalkerModelHolder::SetRotation(const Quaternion& rotation) {
    if (Alive(walker_)) walker_->TeleportRotation(rotation);
    else GetTransform().SetRotation(rotation);
}

void WalkerModelHolder::OnSceneChanged() {
    if (Alive(walker_)) walker_->Brain().ResetUrges();
}

void WalkerModelHolder::ApplyRest(bool paused, bool suspended) {
    walker_->SetKinematic(suspended);
    walker_->SetPaused(paused || suspended);
}

void WalkerModelHolder::ApplyGrowth(float growth) { walker_->Resize(growth); }
void WalkerModelHolder::ShowRecoloured(const Ref<RenderTexture>& texture) { walker_->SetTemporaryTexture(texture); }

std::optional<ScenePose> WalkerModelHolder::FindPlace(const SceneHost& /*host*/, Bounds water) {
    // The search looks down from the top of the bounds, which has to lie below the tank's lid, and ends just below its floor.
    water.center.y -= walker_->GetScale();
    return WalkerRegistry::Instance()->FindRestingSpot(water, walker_->GetScale());
}

float WalkerModelHolder::Reach() const { return walker_->GetScale(); }

}
