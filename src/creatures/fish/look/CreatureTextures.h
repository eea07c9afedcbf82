#pragma once
#include "engine/assets/RenderTexture.h"
#include "rendering/ColorRemapPalette.h"
#include "rendering/GeneratedAssets.h"

namespace game {

class Creature;
class CreatureBuildData;

/// The three textures of one fish. It shares them with all of its design and seed, except a recoloured main texture.
class CreatureTextures {
public:
    /// Takes the set from the render manager's cache, baking it if it is missing.
    CreatureTextures(Creature& creature, const CreatureBuildData& build);
    CreatureTextures(const CreatureTextures&) = delete;
    /// Destroys the recoloured texture and gives the set back. Calling it again does nothing.
    void Release();

    /// What the materials show.
    DesignTextureSet Shown() const;
    const Ref<engine::Texture>& GetSharedColours() const { return shared_.colours; }

    const std::optional<ColorRemapPalette>& GetRecolour() const { return applied_; }
    /// The default palette changes nothing; an earlier recolouring stays.
    void ApplyRecolour(const ColorRemapPalette& palette);
    /// The same seed gives the same colours.
    void ApplyRandomRecolour(int seed);
    void ClearRecolour();

private:
    std::string key_;
    DesignTextureSet shared_;
    Ref<engine::RenderTexture> recoloured_;
    std::optional<ColorRemapPalette> applied_;
};

}
