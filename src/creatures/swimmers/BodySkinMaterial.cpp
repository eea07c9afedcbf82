/*
 * Passes a swimmer's material on to its skin renderer and fits that renderer's bounds, doing
 * without the renderer once it is gone.
 */
#include "creatures/swimmers/BodySkinMaterial.h"
#include "engine/view/SkinnedMeshRenderer.h"

namespace game {

using namespace engine;

BodySkinMaterial::BodySkinMaterial(Ref<SkinnedMeshRenderer> renderer) : renderer_(std::move(renderer)) {}

BodySkinMaterial::~BodySkinMaterial() = default;

void BodySkinMaterial::SetMaterial(const Ref<Material>& material) {
    material_ = material;
    if (Alive(renderer_)) renderer_->SetSharedMaterial(material);
}

void BodySkinMaterial::FitBounds() {
    if (!Alive(renderer_) || !Alive(renderer_->sharedMesh)) return;
    auto bounds = renderer_->sharedMesh->bounds;
    // Raises x and y to at least 1.25 times z: extents of (1, 1, 4) become (5, 5, 4).
    bounds.extents = Vector3::Max(bounds.extents, Vector3(1.25f, 1.25f, 1) * bounds.extents.z);
    renderer_->SetLocalBounds(bounds);
}

void BodySkinMaterial::OnDestroy() {
    // Must come before the reference is cleared below.
    Destroy(material_);
    SetMaterial({});
}

}
