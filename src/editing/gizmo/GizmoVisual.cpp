/*
 * Gives a game object one mesh and a new material for the named shader, and destroys both on
 * release. `Show` must run before `GetMaterial` is used, as there is no material until then.
 */
#include "editing/gizmo/GizmoVisual.h"
#include "engine/scene/GameObject.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/MeshRenderer.h"
#include "world/manager/WorldLayers.h"

namespace game {

using namespace engine;

GizmoVisual::GizmoVisual() = default;

GizmoVisual::~GizmoVisual() = default;

Material& GizmoVisual::GetMaterial() const { return *material_; }

void GizmoVisual::Show(Ref<Mesh> mesh, const char* shader, int renderQueue) {
    mesh_ = std::move(mesh);
    material_ = New<Material>(Shader::Find(shader));
    material_->renderQueue = renderQueue;

    auto& object = GetGameObject();
    object.SetLayer(WorldLayers::GizmoLayer);
    object.AddComponent<MeshFilter>(mesh_);
    auto renderer = object.AddComponent<MeshRenderer>();
    renderer->SetSharedMaterial(material_);
    renderer->shadowCastingMode = ShadowCastingMode::Off;
    renderer->receiveShadows = false;
}

void GizmoVisual::ReleaseResources() {
    // The members are emptied as they are handed over, so a repeated call can't destroy the same
    // object twice.
    Destroy(std::exchange(mesh_, {}));
    Destroy(std::exchange(material_, {}));
}

}
