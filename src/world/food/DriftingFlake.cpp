#include "world/food/DriftingFlake.h"
#include "engine/assets/Material.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/view/MeshRenderer.h"
#include "world/food/FoodPool.h"
#include "world/hosts/HostFlow.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

namespace game {

using namespace engine;

namespace {

float RandomDegrees() { return float(Random::Range(0, 360)); }

Quaternion RandomRotation(FlakeStart start) {
    if (start == FlakeStart::Floating) return Quaternion::Euler(0, RandomDegrees(), 0);
    return Quaternion::Euler(Vector3{RandomDegrees(), RandomDegrees(), RandomDegrees()});
}

}

DriftingFlake::DriftingFlake(WorldManager& world) : world_(world) {}

void DriftingFlake::Awake() {
    auto& object = GetGameObject();
    object.SetLayer(world_.Layers().creatureLayer);
    body_ = object.AddComponent<Rigidbody>();
    body_->SetMass(0.01f);
    body_->SetUseGravity(false);
    body_->SetDrag(1);
    body_->SetAngularDrag(2);
    body_->SetInterpolation(RigidbodyInterpolation::Interpolate);
    auto box = object.AddComponent<BoxCollider>();
    box->sharedMaterial = world_.Assets().standardPhysicMaterial;
    box->SetSize(Vector3::one * 0.5f);

    auto quad = New<GameObject>("Quad", &GetTransform());
    quad->GetTransform().SetLocalEulerAngles({90, 0, 0});
    quad->SetLayer(world_.Layers().creatureRenderLayer);
    quad_ = quad->AddComponent<MeshFilter>();
    quad->AddComponent<MeshRenderer>()->SetSharedMaterial(world_.Food().GetLook().material);
    object.SetActive(false);
}

void DriftingFlake::Spawn(const Vector3& position, int meshIndex, int kind, FlakeStart start) {
    if (GetGameObject().IsActiveSelf() || !world_.Food().TakePellet(*this)) return;
    kind_ = kind;
    auto& meshes = world_.Food().GetLook().meshes;
    const int meshCount = int(meshes.size());
    quad_->sharedMesh = meshes[std::size_t((meshIndex % meshCount + meshCount) % meshCount)];
    quad_->GetTransform().SetLocalScale(Vector3::one);
    GetGameObject().SetActive(true);
    PlaceAtRest(position, RandomRotation(start));

    hoverTime_ = start == FlakeStart::Floating ? Random::Range(0.5f, 2.5f) : Random::Range(0.1f, 0.5f);
    life_ = Lifetime;
    sinkSpeed_ = Random::Range(3.0f, 5.0f);
    spinAxis_ = {Random::Range(-1.0f, 1.0f), 0, Random::Range(-1.0f, 1.0f)};
    // Only now, or the creatures would judge the flake by the place where it last dissolved.
    world_.Food().OfferPellet(*this);
}

void DriftingFlake::PlaceAtRest(const Vector3& position, const Quaternion& rotation) {
    GetTransform().SetPositionAndRotation(position, rotation);
    body_->SetPosition(position);
    body_->SetRotation(rotation);
    body_->SetVelocity(Vector3::zero);
    body_->SetAngularVelocity(Vector3::zero);
    body_->SetKinematic(world_.Options().Values().paused);
}

void DriftingFlake::DeactivateIfAllowed() {
    if (GetGameObject().IsActiveSelf() && world_.Food().ReleasePellet(*this)) GetGameObject().SetActive(false);
}

Vector3 DriftingFlake::GetPosition() const { return body_->Position(); }
bool DriftingFlake::IsKinematic() const { return body_->IsKinematic(); }
void DriftingFlake::SetKinematic(bool kinematic) { body_->SetKinematic(kinematic); }

void DriftingFlake::FixedUpdate() {
    if (world_.Options().Values().paused) return;
    hoverTime_ -= Time::DeltaTime();
    life_ -= Time::DeltaTime();
    if (auto& host = world_.CurrentHost(); Alive(host)) Drift(*host);
    if (life_ <= 0) DeactivateIfAllowed();
    else if (life_ < 1) quad_->GetTransform().SetLocalScale(Vector3::one * life_);
}

void DriftingFlake::Drift(const SceneHost& host) {
    auto push = host.GetFlowAt(body_->Position());
    if (hoverTime_ > 0) {
        push.y = 0.5f * std::sin(2 * Time::Now() + sinkSpeed_);
    } else {
        push.y -= sinkSpeed_;
        body_->AddTorque(spinAxis_ * (2 * host.Flow().FlowStrength() + 1), ForceMode::Acceleration);
    }
    body_->AddForce(push, ForceMode::Acceleration);
}

}
