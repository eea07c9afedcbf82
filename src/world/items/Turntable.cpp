#include "world/items/Turntable.h"
#include "core/EngineObjects.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Time.h"
#include "engine/view/Renderer.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

static constexpr float DegreesPerSecond = 45;
static constexpr float MaxDepth = 200;

Turntable::Turntable(Ref<Renderer> renderer, Ref<Rigidbody> body) : renderer_(std::move(renderer)), body_(std::move(body)) {}

void Turntable::SetMount(const TurntableMount& mount) {
    mount_ = mount;
    mountChanged_ = true;
}

void Turntable::SetKinematic(bool kinematic) { body_->SetKinematic(kinematic); }

void Turntable::Place() {
    auto world = WorldManager::Instance();
    auto host = world ? world->CurrentHost() : nullptr;
    if (!Alive(host) || !host->AllPartsReady()) return;

    auto place = host->RandomPointWithMargin(size);
    place.y = host->GetSurfaceHeight();
    if (auto hit = Physics::Raycast(Ray(place, Vector3::down), MaxDepth, {world->Layers().SolidMask(), QueryTriggerInteraction::Ignore}))
        place = hit->point + Vector3::up * (size * 1.1f);
    body_->GetTransform().SetPosition(place);
    body_->SetPosition(place);
}

bool Turntable::Carry() {
    auto& anchor = body_->GetTransform();
    anchor.SetLocalScale(Vector3::one * size * 2);
    auto target = mount_.target.Lock();
    if (!Alive(target)) return false;
    if (mountChanged_) {
        mountChanged_ = false;
        return true;
    }

    auto rotation = Quaternion::AngleAxis(Time::DeltaTime() * DegreesPerSecond, Vector3::up) * target->Rotation();
    target->SetPositionAndRotation(anchor.Position() - rotation * mount_.offset * target->LocalScale().x, rotation);
    return false;
}

void Turntable::MakeMaterialCopy() {
    auto earlierCopy = std::exchange(materialCopy_, New<Material>(*renderer_->SharedMaterial()));
    renderer_->SetSharedMaterial(materialCopy_);
    EngineObjects::DestroyComponentObject(earlierCopy);
}

void Turntable::ReleaseMaterialCopy() {
    renderer_->SetSharedMaterial({});
    EngineObjects::DestroyComponentObject(std::exchange(materialCopy_, {}));
}

}
