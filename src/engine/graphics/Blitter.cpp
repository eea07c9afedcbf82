/*
 * Draws a textured unit quad over the active target, once for each selected pass. Blit makes the
 * destination active, settles on material and passes, and hands over to DrawPasses, which builds a
 * state and a draw call of its own and goes straight to the device. The view, projection and
 * scissor of the graphics system therefore play no part in a blit, while its target and its
 * viewport provider do.
 */
#include "engine/graphics/Blitter.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/graphics/ShaderInterface.h"

namespace engine {

static std::span<const Shader::Pass> SelectPasses(const Shader& shader, int number) {
    if (number == Graphics::AllPasses) return shader.Passes();
    // The one-element span points at the pass that FindPass found, so it must not outlive the
    // shader.
    if (auto pass = shader.FindPass(number)) return {pass, 1};
    throw game::ArgumentRangeError("The shader " + shader.name + " has no pass " + std::to_string(number) + ".");
}

Blitter::Blitter(GraphicsSystem& graphics) : graphics_(graphics) {
    quad_->SetVertices(std::array<Vector3, 4>{{{0, 0, 0}, {0, 1, 0}, {1, 1, 0}, {1, 0, 0}}});
    // The positions double as texture coordinates, since x and y already run from 0 to 1 across
    // the quad.
    quad_->SetUVs(0, quad_->Vertices());
    quad_->SetTriangles(std::array{0, 1, 2, 0, 2, 3});
}

const Material& Blitter::CopyMaterial() {
    // The shader is looked up for the first plain blit. A failed lookup caches nothing, so the
    // next blit tries again.
    if (copyMaterial_) return *copyMaterial_;
    auto shader = Shader::Find("tools/Copy");
    if (!shader) throw game::Error("The shader tools/Copy is missing from " + Shader::Folder().string() + ".");
    copyMaterial_ = New<Material>(shader);
    return *copyMaterial_;
}

void Blitter::Blit(Ref<Texture> source, Ref<RenderTexture> destination, const Material* material, int pass) {
    // Runs before the target changes, so an unknown pass number throws with the old target still
    // active, even in a world that doesn't draw.
    auto passes = material ? SelectPasses(*material->GetShader(), pass) : std::span<const Shader::Pass>();
    RenderTexture::SetActive(destination);
    // Comes after SetActive, because the destination has to become the active target even when
    // nothing is drawn.
    if (!graphics_.IsDrawing()) return;
    if (!material) {
        material = &CopyMaterial();
        passes = material->GetShader()->Passes();
    }

    auto& target = graphics_.TargetTexture();
    // Compares with the resolved target and not with the destination, so the screen texture is
    // also recognised as source when the target is empty.
    if (source.Get() != &target) return DrawPasses(source, *material, passes);
    // A texture can't be sampled while it is drawn into.
    auto copy = RenderTexture::GetTemporary(target.Width(), target.Height(), 0, target.Format());
    copy->filterMode = target.filterMode;
    copy->wrapMode = target.wrapMode;
    graphics_.CopyTarget(copy.Get(), nullptr);
    DrawPasses(copy, *material, passes);
    RenderTexture::ReleaseTemporary(copy);
}

void Blitter::DrawPasses(const Ref<Texture>& source, const Material& material, std::span<const Shader::Pass> passes) {
    static const PropertyId mainTexture = ShaderInterface::MainTexture;
    auto& current = graphics_.state;
    // The quad lies on the near plane, so it passes any depth test.
    DrawState state{.target = {.color = &graphics_.TargetTexture()}, .projection = Matrix4x4::Ortho(0, 1, 0, 1, 0, 1)};
    if (current.blitViewport) state.viewport = current.blitViewport->BlitViewport(current.target.color.Get());

    sourceValue_.SetTexture(mainTexture, source);
    // Values are searched before the material. An empty source passes none, which lets the
    // material's own texture through.
    DrawCall call{
        .mesh = quad_.Get(), .material = &material, .shader = material.GetShader().Get(), .values = source ? &sourceValue_ : nullptr};
    for (auto& pass : passes) {
        call.pass = &pass;
        GraphicsDevice::Get().Draw(state, graphics_.globals, {&call, 1});
    }
    sourceValue_.SetTexture(mainTexture, nullptr);
}

}
