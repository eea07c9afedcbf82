#include "world/hosts/HostBoundary.h"
#include "core/EngineObjects.h"
#include "engine/physics/PrimitiveColliders.h"
#include "world/WorldManager.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

void HostBoundary::AddBoundaryBox(const Vector3& centre, const Vector3& size) {
    auto box = EnsureColliderHolder().AddComponent<BoxCollider>();
    box->SetSize(size);
    box->SetCenter(centre);
    box->sharedMaterial = host_.GetWorld().Assets().boundaryPhysicMaterial;
}

void HostBoundary::Release() { EngineObjects::DeactivateAndDestroy(std::exchange(colliderHolder_, {})); }

GameObject& HostBoundary::EnsureColliderHolder() {
    if (!Alive(colliderHolder_)) {
        colliderHolder_ = New<GameObject>("Boundary", &host_.GetTransform());
        colliderHolder_->isStatic = true;
        colliderHolder_->SetLayer(host_.GetWorld().Layers().groundLayer);
    }
    return *colliderHolder_;
}

}
