/*
 * Draws a region of a texture into a temporary square render target and reads the pixels back into
 * a new texture. `SideFor` chooses the side from the region's size in source pixels, and one
 * material, kept between captures, does the cutting.
 */
#include "rendering/TextureRegionCapture.h"
#include "engine/assets/Material.h"
#include "engine/graphics/Graphics.h"
#include "engine/view/TemporaryTexture.h"
#include "rendering/RenderStateScope.h"
#include "rendering/RenderTargetDraw.h"
#include "rendering/ShaderNames.h"

namespace game {

using namespace engine;

// Doubles from 1 until the side covers `pixels` or reaches the limit. 100 pixels give 128. With a
// limit of 100 the loop still ends at 128, so the last `min` brings it down to 100.
static int SideFor(float pixels, int maxSize) {
    maxSize = std::clamp(maxSize, 1, Texture::MaxSize);
    auto side = 1;
    while (float(side) < pixels && side < maxSize) side *= 2;
    return std::min(side, maxSize);
}

TextureRegionCapture::TextureRegionCapture() = default;

TextureRegionCapture::~TextureRegionCapture() = default;

Ref<Texture2D> TextureRegionCapture::Capture(const Ref<Texture>& source, const Rect& region, CaptureAlpha alpha, int maxSize) {
    auto side = SideFor(std::max(float(source->Width()) * region.width, float(source->Height()) * region.height), maxSize);
    if (!Alive(material_)) material_ = New<Material>(Shader::Find(Shaders::Region));
    material_->SetVector(ShaderProperties::Region, {region.x, region.y, region.width, region.height});

    TemporaryTexture drawn({.width = side, .height = side});
    RenderStateScope keepsTarget;
    Graphics::Blit(source, drawn.Get(), material_);
    return RenderTargetDraw::ReadPicture(drawn.Get(), alpha == CaptureAlpha::Dropped ? TextureFormat::RGB24 : TextureFormat::ARGB32);
}

}
