#include "world/hosts/HostBoundary.h"
#include "core/EngineObjects.h"
#include "engine/physics/PrimitiveColliders.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

void HostBoundary::AddBoundaryBox(const Vector3& centre, const Vector3& size) {
    auto box = EnsureColliderHolder().AddComponent<BoxCollider>();
    box->SetSize(size);
    box->SetCenter(centre);
    box->sharedMaterial = host_.GetWorld().Assets().boundaryPhysicMaterial;
    colliders_.push_back(box);
}

Ref<Collider> HostBoundary::AddTriggerBox(const Vector3& centre, const Vector3& size) {
    auto object = New<GameObject>("Trigger", &EnsureColliderHolder().GetTransform());
    object->isStatic = true;
    // No query includes this layer, so the box is no obstacle.
    object->SetLayer(WorldLayers::SharedLayer);
    auto box = object->AddComponent<BoxCollider>();
    box->SetSize(size);
    box->SetCenter(centre);
    box->SetTrigger(true);
    return colliders_.emplace_back(box);
}

bool HostBoundary::Contains(const Ref<Collider>& collider) const { return std::ranges::find(colliders_, collider) != colliders_.end(); }

void HostBoundary::Release() {
    colliders_.clear();
    EngineObjects::DeactivateAndDestroy(std::exchange(colliderHolder_, {}));
}

GameObject& HostBoundary::EnsureColliderHolder() {
    if (!Alive(colliderHolder_)) {
        colliderHolder_ = New<GameObject>("Boundary", &host_.GetTransform());
        colliderHolder_->isStatic = true;
        colliderHolder_->SetLayer(host_.GetWorld().Layers().groundLayer);
    }
    return *colliderHolder_;
}

}
