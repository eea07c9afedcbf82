#include "world/lights/BarFixtureObject.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/MeshFilter.h"
#include "rendering/ShaderNames.h"
#include "world/hosts/SceneHost.h"
#include "world/lights/MeshStamper.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr int AfterSurfaceQueue = 3010;

}

Ref<BarFixtureObject> BarFixtureObject::Create(SceneHost& host) {
    auto fixture = New<GameObject>("Bar lamp")->AddComponent<BarFixtureObject>();
    fixture->Initialize(host, PartMotion::Static);
    auto [mesh, panelBox] = host.GetWorld().GetMeshStamper().BuildBarFixtureMesh(host);
    fixture->generatedMesh_ = mesh;
    fixture->meshFilter_->sharedMesh = mesh;
    fixture->materials_.front()->SetFloat(ShaderProperties::LampFaceHeight, panelBox.Min().y);
    fixture->box_ = panelBox;
    fixture->RebuildBoxCollider();
    return fixture;
}

void BarFixtureObject::RebuildBoxCollider() {
    for (auto& former : colliders_) Destroy(former);
    auto collider = GetGameObject().AddComponent<BoxCollider>();
    collider->SetSize(box_.Size());
    collider->SetCenter(box_.center);
    collider->sharedMaterial = WorldManager::Instance()->Assets().standardPhysicMaterial;
    colliders_ = {collider};
}

void BarFixtureObject::SetTransparent(bool on) {
    for (auto& material : materials_) material->renderQueue = on ? AfterSurfaceQueue : RenderQueue::Solid;
}

}
