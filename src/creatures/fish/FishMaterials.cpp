/*
 * Creates the skin and fin templates from their shaders, with the highlight pass switched off.
 * Each is tested by itself, so a destroyed one is replaced alone.
 */
#include "creatures/fish/FishMaterials.h"

namespace game::FishMaterials {

using namespace engine;

static Ref<Material> CreateTemplate(std::string_view shader) {
    auto material = New<Material>(Shader::Find(shader));
    material->SetShaderPassEnabled(ShaderPasses::Highlight, false);
    return material;
}

void AddTemplates(RenderManager& manager) {
    if (!Alive(manager.skinTemplate)) manager.skinTemplate = CreateTemplate(Shaders::FishSkin);
    if (!Alive(manager.finTemplate)) manager.finTemplate = CreateTemplate(Shaders::FishFins);
}

}
