#pragma once
#include "engine/assets/Shader.h"

namespace engine {

/// A shader with values and keywords of its own. It starts with a copy of the shader's defaults.
class Material : public Object, public ShaderValues {
public:
    std::string name;
    int renderQueue = RenderQueue::Solid;   ///< starts as the shader's

    /// Throws `NullReferenceError` without a shader.
    explicit Material(const Ref<Shader>& shader);
    /// Copies shader, values, keywords, queue and disabled passes. Textures are shared.
    explicit Material(const Material& source);

    const Ref<Shader>& GetShader() const { return shader_; }
    /// Keeps the values, and adds the defaults of properties that the material doesn't have yet.
    /// The queue becomes the new shader's, unless it was changed from the old one's.
    void SetShader(const Ref<Shader>& shader);
    /// Whether the shader declares the property with `@property`.
    bool HasProperty(PropertyId id) const;
    /// The property `mainTexture`.
    Ref<Texture> MainTexture() const;
    void SetMainTexture(const Ref<Texture>& texture);

    /// Cameras skip a disabled pass; `SetPass` and blits don't.
    void SetShaderPassEnabled(std::string_view passName, bool enabled);
    bool IsPassEnabled(const Shader::Pass& pass) const;
    /// Selects the pass for `Graphics::DrawMeshNow` and `GL::Begin`. Returns false when the shader has no pass of that number.
    /// The draw uses the values that the material has by then.
    bool SetPass(int pass);

protected:
    void TearDown() override;

private:
    Ref<Shader> shader_;
    std::vector<std::string> disabledPasses_;
};

}
