/*
 * Describes textures that live on the device and connects them to the current world's graphics
 * system. A descriptor is normalized before it is stored; the storage hangs on the device copy,
 * which `Create` asks the device to make and `Release` drops. Temporaries and the active target
 * are kept by the graphics system.
 */
#include "engine/assets/RenderTexture.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/GraphicsSystem.h"
#include <algorithm>

namespace engine {

// A cube takes its height from its width and has one sample: 256 by 128 with 4 samples becomes 256
// by 256 with 1.
RenderTextureDescriptor RenderTextureDescriptor::Normalized() const {
    if (width > Texture::MaxSize || height > Texture::MaxSize) throw game::ArgumentRangeError("No texture can have this size.");
    auto isCube = dimension == TextureDimension::Cube;
    auto normalized = *this;
    normalized.width = std::max(width, 1);
    normalized.height = isCube ? normalized.width : std::max(height, 1);
    normalized.samples = isCube || enableRandomWrite ? 1 : std::max(samples, 1);
    return normalized;
}

RenderTexture::RenderTexture(const RenderTextureDescriptor& descriptor) : descriptor_(descriptor.Normalized()) {
    wrapMode = TextureWrapMode::Clamp;
    SetSize(descriptor_.width, descriptor_.height);
}

RenderTexture::RenderTexture(int width, int height, int depthBits, RenderTextureFormat format)
    : RenderTexture({.width = width, .height = height, .depthBits = depthBits, .format = format}) {}

void RenderTexture::SetDescriptor(const RenderTextureDescriptor& descriptor) {
    auto normalized = descriptor.Normalized();
    // Comparing normalized descriptors keeps the content when a request comes to the same storage,
    // such as 0 samples instead of 1.
    if (normalized == descriptor_) return;
    descriptor_ = normalized;
    SetSize(descriptor_.width, descriptor_.height);
    Release();
}

void RenderTexture::Create() {
    if (auto device = GraphicsDevice::OfCurrentWorld()) device->Upload(*this);
}

void RenderTexture::Release() { GetDeviceCopy().reset(); }

void RenderTexture::DiscardContents() {
    if (!GetDeviceCopy()) return;
    if (auto device = GraphicsDevice::OfCurrentWorld()) device->Discard(*this);
}

Ref<RenderTexture> RenderTexture::GetTemporary(const RenderTextureDescriptor& descriptor) {
    return GraphicsSystem::Current().temporaries.Lend(descriptor);
}

Ref<RenderTexture> RenderTexture::GetTemporary(int width, int height, int depthBits, RenderTextureFormat format) {
    return GetTemporary({.width = width, .height = height, .depthBits = depthBits, .format = format});
}

void RenderTexture::ReleaseTemporary(const Ref<RenderTexture>& texture) {
    // Looks up world and system without requiring them, so a release after either is gone does
    // nothing.
    auto world = World::Find();
    if (auto graphics = world ? world->FindSystem<GraphicsSystem>() : nullptr) graphics->temporaries.TakeBack(texture);
}

Ref<RenderTexture> RenderTexture::Active() { return GraphicsSystem::Current().state.target.color; }

void RenderTexture::SetActive(const Ref<RenderTexture>& texture) {
    auto& state = GraphicsSystem::Current().state;
    // Replaces the whole target; the viewport and scissor go too, since they were set for the
    // previous one.
    state.target = {.color = texture};
    state.viewport.reset();
    state.scissor.reset();
}

}
