#include "creatures/walkers/WalkerModelHolder.h"
#include "creatures/walkers/LeggedWalker.h"
#include "creatures/walkers/WalkerBrain.h"
#include "creatures/walkers/WalkerRegistry.h"
#include "engine/view/SkinnedMeshRenderer.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

Ref<WalkerModelHolder> WalkerModelHolder::Create(const Ref<WalkerEntry>& entry, const Ref<SceneHost>& host) {
    auto holder = New<GameObject>("Walker " + entry->name)->AddComponent<WalkerModelHolder>(entry);
    if (!Alive(host)) return holder;
    if (host->GetMode() == HostMode::EditFish) holder->SetPaused(true);
    host->AddCreature(holder);
    return holder;
}

Ref<WalkerModelHolder> WalkerModelHolder::SpawnByName(std::string_view name, const Ref<SceneHost>& host) {
    auto registry = WalkerRegistry::Instance();
    auto entry = registry ? registry->FindByName(name) : nullptr;
    if (!entry) return {};
    auto holder = Create(entry, host);
    registry->SpawnAsync(entry, [holder = WeakRef(holder)](const Ref<LeggedWalker>& walker) {
        if (Alive(holder)) holder->TakeModel(walker);
        else if (walker) DestroyImmediate(&walker->GetGameObject());
    });
    return holder;
}

WalkerModelHolder::WalkerModelHolder(const Ref<WalkerEntry>& entry) : ModelHolder(entry) {}

void WalkerModelHolder::TakeModel(const Ref<LeggedWalker>& walker) {
    if (!Alive(walker)) return;
    if (walker_) throw InvalidOperationError("The holder has a walker already.");
    walker_ = walker;
    Adopt(walker->GetGameObject(), walker->GetSkin());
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

void WalkerModelHolder::PlaceIn(const SceneHost& host) {
    // The search looks down from the top of the bounds, which has to lie below the tank's lid, and ends just below its floor.
    auto water = host.GetVolumeBounds();
    water.center.y -= walker_->GetScale();
    auto spot = WalkerRegistry::Instance()->FindRestingSpot(water, walker_->GetScale());
    SetRotation(spot.rotation);
    SetPosition(spot.position);
}

}
