#include "creatures/prefabs/MainTextureSwap.h"
#include "engine/assets/RenderTexture.h"

namespace game {

using namespace engine;

void MainTextureSwap::Show(const Ref<Material>& material, const Ref<RenderTexture>& texture) {
    Restore();
    if (!Alive(texture)) return;
    own_ = material->MainTexture();
    material_ = material;
    temporary_ = texture;
    material->SetMainTexture(texture);
}

void MainTextureSwap::Restore() {
    if (Alive(material_)) material_->SetMainTexture(own_);
    Object::Destroy(temporary_);
    *this = {};
}

}
