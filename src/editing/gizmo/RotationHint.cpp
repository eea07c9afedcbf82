/*
 * Moves a cone around a ring's circle and fades it as the caller asks. `Begin` picks the ring,
 * `Animate` advances the angle and places the cone, and `End` hides it. The ring is held weakly,
 * so the cone stays put if the ring goes away.
 */
#include "editing/gizmo/RotationHint.h"
#include "editing/gizmo/GizmoMeshes.h"
#include "editing/gizmo/TransformGizmo.h"
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"
#include "engine/scene/GameObject.h"
#include "rendering/ShaderNames.h"

namespace game {

using namespace engine;

void RotationHint::Awake() {
    Show(GizmoMeshes::BuildConeMesh({0, 0, -0.25f}, 0.5f, 0.5f), Shaders::GizmoHandle, TransformGizmo::LitRenderQueue);
    GetMaterial().SetFloat(ShaderProperties::HandleWidth, 0.5f);
}

void RotationHint::Begin(Transform& ring) {
    GetGameObject().SetActive(true);
    ring_ = &ring;
    angle_ = 0;
    // Places the cone at once with an alpha of 0, so that it isn't seen at its previous position.
    Animate(0, 0);
}

void RotationHint::End() {
    GetGameObject().SetActive(false);
    ring_ = {};
}

void RotationHint::Animate(float seconds, float alpha) {
    auto ring = ring_.Lock();
    if (!ring) return;
    GetMaterial().SetColor(ShaderProperties::HandleColour, {1, 1, 1, alpha});
    GetMaterial().SetVector(ShaderProperties::HandleCentre, Vector4(ring->Position()));

    angle_ += seconds * speed;
    // At an angle of 0 the cone is at the top. With a speed of 6 it takes about 1.05 seconds to go
    // round once.
    GetTransform().SetPositionAndRotation(ring->Position() + ring->Rotation() * Vector3(std::sin(angle_), std::cos(angle_)) * radius,
                                          ring->Rotation() * Quaternion::Euler(angle_ * Mathf::Rad2Deg, 90, 0));
    GetTransform().SetLocalScale(speed >= 0 ? Vector3::one : -Vector3::one);
}

void RotationHint::SetSize(float size) { GetMaterial().SetFloat(ShaderProperties::HandleDepthLimit, 3 * size); }

}
