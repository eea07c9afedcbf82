/*
 * Combines a shader with values of its own. The constructor copies the shader's defaults and
 * queue, so later changes stay in the material, while declared properties and passes are still
 * looked up in the shader. Disabled passes are kept by name.
 */
#include "engine/assets/Material.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/graphics/ShaderInterface.h"
#include <algorithm>

namespace engine {

static PropertyId MainTextureId() {
    static const PropertyId id = ShaderInterface::MainTexture;
    return id;
}

Material::Material(const Ref<Shader>& shader) : ShaderValues(shader->Defaults()), renderQueue(shader->Queue()), shader_(shader) {}

Material::Material(const Material& source)
    : Shared(),
      Object(),
      ShaderValues(source),
      name(source.name),
      renderQueue(source.renderQueue),
      shader_(source.shader_),
      disabledPasses_(source.disabledPasses_) {}

void Material::SetShader(const Ref<Shader>& shader) {
    AddMissing(shader->Defaults());
    // Runs before `shader_` is replaced, because it needs the old queue: if shader and material
    // both had 2000 and the new shader has 3000, the material gets 3000, while a material set to
    // 2500 keeps it.
    if (renderQueue == shader_->Queue()) renderQueue = shader->Queue();
    shader_ = shader;
}

bool Material::HasProperty(PropertyId id) const { return shader_->Defaults().Find(id); }
Ref<Texture> Material::MainTexture() const { return GetTexture(MainTextureId()); }
void Material::SetMainTexture(const Ref<Texture>& texture) { SetTexture(MainTextureId(), texture); }

void Material::SetShaderPassEnabled(std::string_view passName, bool enabled) {
    auto found = std::ranges::find(disabledPasses_, passName);
    if (enabled && found != disabledPasses_.end()) disabledPasses_.erase(found);
    else if (!enabled && found == disabledPasses_.end()) disabledPasses_.emplace_back(passName);
}

bool Material::IsPassEnabled(const Shader::Pass& pass) const {
    return std::ranges::find(disabledPasses_, pass.name) == disabledPasses_.end();
}

bool Material::SetPass(int pass) {
    if (!shader_->FindPass(pass)) return false;
    GraphicsSystem::Current().immediate.SelectPass(this, pass);
    return true;
}

// Drops values and keywords but keeps the shader, which the accessors dereference without a check.
void Material::TearDown() { ShaderValues::operator=({}); }

}
