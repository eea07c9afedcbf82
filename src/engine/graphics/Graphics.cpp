/*
 * Passes blits and immediate meshes to the current world's graphics system, and chooses the route
 * of a texture copy. CopyTexture checks the sizes first. A Texture2D destination is then filled in
 * main memory, and a RenderTexture destination on the device.
 */
#include "engine/graphics/Graphics.h"
#include "engine/assets/Texture2D.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/GraphicsSystem.h"

namespace engine::Graphics {

void Blit(const Ref<Texture>& source, const Ref<RenderTexture>& destination) {
    GraphicsSystem::Current().blitter.Blit(source, destination, nullptr, AllPasses);
}

void Blit(const Ref<Texture>& source, const Ref<RenderTexture>& destination, const Ref<Material>& material, int pass) {
    GraphicsSystem::Current().blitter.Blit(source, destination, &*material, pass);
}

static void CopyIntoMemory(const Texture& source, Texture2D& destination) {
    if (auto rendered = dynamic_cast<const RenderTexture*>(&source))
        return destination.ReadPixels(*rendered, {0, 0, source.Width(), source.Height()});
    auto picture = dynamic_cast<const Texture2D*>(&source);
    if (!picture) throw game::ArgumentError("This kind of texture can't be copied.");
    // Equal formats take over the raw data unchanged. Different ones go through GetPixels and
    // SetPixels, which convert by way of colours.
    if (picture->Format() == destination.Format()) destination.LoadRawTextureData(picture->Data());
    else destination.SetPixels(picture->GetPixels());
}

void CopyTexture(const Ref<Texture>& source, const Ref<Texture>& destination) {
    if (source->Width() != destination->Width() || source->Height() != destination->Height())
        throw game::ArgumentError("The textures differ in size.");
    // Copying a texture onto itself, or from or to a destroyed one, quietly does nothing. The size
    // check still comes first and can throw.
    if (source == destination || !Alive(source) || !Alive(destination)) return;
    if (auto picture = game::As<Texture2D>(destination)) return CopyIntoMemory(*source, *picture);
    auto target = game::As<RenderTexture>(destination);
    if (!target) throw game::ArgumentError("This kind of texture can't be copied into.");
    // The kind of destination has been checked by now, so a wrong one throws even in a world that
    // doesn't draw.
    if (GraphicsSystem::Current().IsDrawing()) GraphicsDevice::Get().Copy(*source, *target);
}

void SetRenderTarget(const Ref<RenderTexture>& destination) { RenderTexture::SetActive(destination); }

void DrawMeshNow(const Ref<Mesh>& mesh, const Matrix4x4& model) { GraphicsSystem::Current().immediate.DrawMesh(*mesh, model); }

}
