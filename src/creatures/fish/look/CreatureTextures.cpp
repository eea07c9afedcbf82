/*
 * Holds the texture set that a fish shares with others and, on demand, a recoloured copy of its
 * main texture. Recolouring draws the shared colours through the blit material into a render
 * texture owned by this object, so the shared set is never written to. `Shown` puts the copy in
 * place of the shared colours while there is one. `Release` drops the copy first and then returns
 * the set under the key stored at construction.
 */
#include "creatures/fish/look/CreatureTextures.h"
#include "creatures/fish/Creature.h"
#include "creatures/fish/CreatureBuildData.h"
#include "engine/graphics/Graphics.h"
#include "genome/DesignAssets.h"
#include "rendering/RenderStateScope.h"

namespace game {

using namespace engine;

namespace {

Color RandomColour(SubtractiveRandom& random) {
    Color colour;
    for (float* channel : {&colour.r, &colour.g, &colour.b, &colour.a}) *channel = float(random.NextDouble());
    return colour;
}

/// Returns an empty texture that is stored and sampled like the original.
Ref<RenderTexture> BlankLike(const Texture& original) {
    RenderTextureDescriptor descriptor{.width = original.Width(), .height = original.Height()};
    // Only a render texture tells its format and mipmap setting here; for other textures the
    // descriptor's defaults stay.
    if (auto* rendered = dynamic_cast<const RenderTexture*>(&original)) {
        descriptor.format = rendered->Format();
        descriptor.useMipMap = rendered->Descriptor().useMipMap;
    }
    auto texture = New<RenderTexture>(descriptor);
    texture->filterMode = original.filterMode;
    texture->wrapMode = original.wrapMode;
    texture->anisoLevel = original.anisoLevel;
    return texture;
}

}

CreatureTextures::CreatureTextures(Creature& creature, const CreatureBuildData& build)
    : key_(creature.GetIdentity()),
      shared_(DesignAssets::GetDesignTextures(*RenderManager::Instance(), build.design, build.profile, build.shape, creature.GetRandom(),
                                              creature.GetSeed())) {}

void CreatureTextures::Release() {
    ClearRecolour();
    auto shared = std::exchange(shared_, {});
    // An empty set has already been given back, which makes a second call harmless.
    if (auto manager = RenderManager::Instance(); manager && shared.colours) DesignAssets::ReleaseTextureSet(*manager, key_, shared);
}

DesignTextureSet CreatureTextures::Shown() const {
    auto shown = shared_;
    if (recoloured_) shown.colours = recoloured_;
    return shown;
}

void CreatureTextures::ApplyRecolour(const ColorRemapPalette& palette) {
    if (palette.IsDefault()) return;
    auto material = RenderManager::Instance()->blitMaterial;
    palette.ApplyTo(*material);

    RenderStateScope state;
    // The source is the shared texture even when a recoloured one exists, so palettes replace each
    // other and do not add up. The existing target is drawn over, and whoever holds it sees the
    // new colours.
    auto texture = recoloured_ ? recoloured_ : BlankLike(*shared_.colours);
    Graphics::Blit(shared_.colours, texture, material);
    recoloured_ = texture;
    applied_ = palette;
}

void CreatureTextures::ApplyRandomRecolour(int seed) {
    SubtractiveRandom random(seed);
    ColorRemapPalette palette;
    // Six colours of four channels take 24 numbers in this order. Changing the order would give a
    // known seed other colours.
    for (auto* colour : {&palette.red, &palette.green, &palette.blue, &palette.yellow, &palette.magenta, &palette.cyan})
        *colour = RandomColour(random);
    ApplyRecolour(palette);
}

void CreatureTextures::ClearRecolour() {
    Object::Destroy(std::exchange(recoloured_, {}));
    applied_.reset();
}

}
