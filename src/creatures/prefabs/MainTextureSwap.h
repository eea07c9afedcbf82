#pragma once
#include "engine/assets/Material.h"

namespace engine {
class RenderTexture;
}

namespace game {

/// Shows a temporary main texture on a material, and keeps the material's own meanwhile.
class MainTextureSwap {
public:
    /// Restores first. Owns the texture from now on; an empty one is ignored.
    void Show(const Ref<engine::Material>& material, const Ref<engine::RenderTexture>& texture);
    /// Destroys the temporary texture, if there is one.
    void Restore();
    bool IsSwapped() const { return bool(material_); }
    Ref<engine::Texture> GetOwnTexture(const engine::Material& material) const { return IsSwapped() ? own_ : material.MainTexture(); }

private:
    Ref<engine::Material> material_;
    Ref<engine::Texture> own_;
    Ref<engine::Texture> temporary_;
};

}
