#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Material;
class SkinnedMeshRenderer;
}

namespace game {

/// Owns the material of a swimmer's skin, and destroys it with itself. The renderer may be missing.
class BodySkinMaterial : public engine::Component {
public:
    explicit BodySkinMaterial(Ref<engine::SkinnedMeshRenderer> renderer);
    ~BodySkinMaterial() override;

    const Ref<engine::SkinnedMeshRenderer>& GetRenderer() const { return renderer_; }
    const Ref<engine::Material>& GetMaterial() const { return material_; }
    /// Doesn't destroy the former material.
    void SetMaterial(const Ref<engine::Material>& material);
    /// Widens the renderer's bounds, so that a bending body isn't culled.
    void FitBounds();

    void OnDestroy() override;

private:
    Ref<engine::SkinnedMeshRenderer> renderer_;
    Ref<engine::Material> material_;
};

}
