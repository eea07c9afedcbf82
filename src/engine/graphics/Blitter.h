#pragma once
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"
#include "engine/assets/RenderTexture.h"

namespace engine {

class GraphicsSystem;

/// Does the work of `Graphics::Blit`, and keeps the quad and the copying material between blits.
class Blitter {
public:
    explicit Blitter(GraphicsSystem& graphics);

    /// Without a material the source is copied.
    void Blit(Ref<Texture> source, Ref<RenderTexture> destination, const Material* material, int pass);

private:
    const Material& CopyMaterial();
    void DrawPasses(const Ref<Texture>& source, const Material& material, std::span<const Shader::Pass> passes);

    GraphicsSystem& graphics_;
    const Ref<Mesh> quad_ = New<Mesh>();   ///< for passes with a vertex stage of their own
    Ref<Material> copyMaterial_;
    ShaderValues sourceValue_;
};

}
