#include "world/lights/CircularFixtureObject.h"
#include "core/values/VectorMath.h"
#include "engine/view/MeshFilter.h"
#include "rendering/ShaderNames.h"
#include "world/hosts/SceneHost.h"
#include "world/lights/LightDefinition.h"
#include "world/lights/MeshStamper.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

Ref<CircularFixtureObject> CircularFixtureObject::Create(SceneHost& host, Ref<LightDefinition> definition) {
    if (host.GetKind() == HostKind::Empty) throw CastError("A round lamp needs a tank to hang over.");
    auto fixture = New<GameObject>("Round lamp")->AddComponent<CircularFixtureObject>();
    fixture->Initialize(host, PartMotion::Static);
    fixture->definition_ = std::move(definition);
    fixture->baseHeight_ = host.GetTopHeight() + 0.51f;
    fixture->RebuildMesh();
    return fixture;
}

Vector3 CircularFixtureObject::GetCentre() const {
    auto& place = definition_->GetPosition();
    return {place.x, baseHeight_ + Height / 2, place.y};
}

void CircularFixtureObject::RebuildMesh() {
    auto host = GetHost();
    generatedMesh_ = host->GetWorld().GetMeshStamper().BuildCircularFixtureMesh(*host, *definition_, baseHeight_, generatedMesh_);
    meshFilter_->sharedMesh = generatedMesh_;
    materials_.front()->SetFloat(ShaderProperties::LampFaceHeight, baseHeight_);
    meshDirty_ = false;
}

bool CircularFixtureObject::RayHit(const Ray& ray) const {
    return RayHitsDisc(ray, baseHeight_ + Height) || RayHitsDisc(ray, baseHeight_) || RayHitSide(ray);
}

bool CircularFixtureObject::RayHitsDisc(const Ray& ray, float height) const {
    auto distance = Plane(Vector3::up, {0, height, 0}).Raycast(ray);
    if (!distance) return false;
    auto point = ray.GetPoint(*distance);
    return Vector2::Distance({point.x, point.z}, definition_->GetPosition()) < definition_->radius;
}

bool CircularFixtureObject::RayHitSide(const Ray& ray) const {
    auto entry = RaySphereEntry(ray, GetCentre(), definition_->radius);
    return entry && entry->y >= baseHeight_ && entry->y <= baseHeight_ + Height;
}

void CircularFixtureObject::SetLightColour(std::optional<Color> colour) {
    SetColour(colour.value_or(definition_->colour * definition_->intensity * 1.5f));
}

void CircularFixtureObject::Update() {
    if (meshDirty_) RebuildMesh();
}

}
