#include "engine/graphics/SystemInfo.h"
#include "base/EnumName.h"
#include "engine/graphics/GraphicsDevice.h"

namespace engine::SystemInfo {

static DeviceTraits Traits() {
    auto device = GraphicsDevice::OfCurrentWorld();
    return device ? device->Traits() : DeviceTraits();
}

// No device opens without OpenGL 4.5, which has all these formats and stages. Packed textures are unpacked for the upload.
bool SupportsTextureFormat(TextureFormat format) { return !game::EnumName(format).empty(); }
bool SupportsRenderTextureFormat(RenderTextureFormat format) { return !game::EnumName(format).empty(); }
bool Supports3DTextures() { return true; }
bool SupportsComputeShaders() { return true; }
bool SupportsTessellationShaders() { return true; }

std::string GraphicsDeviceName() { return Traits().name; }
int MaxSamples() { return Traits().maxSamples; }
bool IsSoftwareRenderer() { return Traits().isSoftware; }

}
