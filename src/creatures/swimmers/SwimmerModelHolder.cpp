#include "creatures/swimmers/SwimmerModelHolder.h"
#include "creatures/prefabs/HolderSpawning.h"
#include "creatures/swimmers/FishBody.h"
#include "creatures/swimmers/SpeciesRegistry.h"
#include "creatures/swimmers/SwimBody.h"
#include "creatures/swimmers/SwimWander.h"
#include "engine/view/SkinnedMeshRenderer.h"

namespace game {

using namespace engine;

Ref<SwimmerModelHolder> SwimmerModelHolder::Create(const Ref<SwimmerEntry>& entry, const Ref<SceneHost>& host) {
    return CreateModelHolder<SwimmerModelHolder>("Swimmer ", entry, host);
}

Ref<SwimmerModelHolder> SwimmerModelHolder::SpawnByName(std::string_view name, const Ref<SceneHost>& host) {
    return SpawnModelHolder<SwimmerModelHolder, SpeciesRegistry>(name, host);
}

SwimmerModelHolder::SwimmerModelHolder(const Ref<SwimmerEntry>& entry) : ModelHolder(entry) {}

SwimmerModelHolder::~SwimmerModelHolder() = default;

void SwimmerModelHolder::TakeModel(const Ref<FishBody>& fish) {
    if (!Alive(fish)) return;
    if (fish_) throw InvalidOperationError("The holder has a swimmer already.");
    fish_ = fish;
    fish->SetGrowth(1);
    Adopt(fish->GetGameObject(), fish->Skin());
}

void SwimmerModelHolder::SetPosition(const Vector3& position) {
    GetTransform().SetPosition(position);
    if (Alive(fish_)) fish_->Body().TeleportPosition(position);
}

void SwimmerModelHolder::SetRotation(const Quaternion& rotation) {
    GetTransform().SetRotation(rotation);
    if (!Alive(fish_)) return;
    fish_->Body().TeleportRotation(rotation);
    fish_->Wander().direction = GetForward();
    fish_->Wander().SyncAngles();
}

void SwimmerModelHolder::Signal() {
    if (Alive(fish_)) fish_->Wander().Startle();
}

void SwimmerModelHolder::ApplyRest(bool paused, bool suspended) {
    fish_->Body().SetKinematic(suspended);
    fish_->SetFrozen(paused || suspended);
}

void SwimmerModelHolder::ApplyGrowth(float growth) { fish_->SetGrowth(growth); }
void SwimmerModelHolder::ShowRecoloured(const Ref<RenderTexture>& texture) { fish_->SetTemporaryTexture(texture); }

std::optional<ScenePose> SwimmerModelHolder::FindPlace(const SceneHost& host, Bounds water) {
    fish_->Body().surfaceHeight = host.GetSurfaceHeight();
    // The search looks down from the top of the bounds, which has to lie below the tank's lid, and ends just below its floor.
    water.center.y -= 2;
    return SpeciesRegistry::Instance()->FindFreePose(water, *fish_);
}

float SwimmerModelHolder::Reach() const { return fish_->GetSize() / 2; }

}
