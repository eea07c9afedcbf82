#pragma once
#include "creatures/fish/Creature.h"
#include "engine/assets/Texture2D.h"

namespace game {

/// What differs from the plain thumbnail of a creature.
struct ThumbnailOptions {
    Ref<RenderProfile> profile{};   ///< for the thumbnail's size, layer and formats; without one, the active profile
    std::optional<ColorRemapPalette> palette{};
    std::span<const MarkingStamp> stamps{};
};

/// Thumbnails in a fixed light, without water or fog, on a transparent background. They need the render manager but no world.
/// Each leaves fog, light, keywords and the active target as they were, also when it throws.
namespace Thumbnails {

/// Its colour shows through edges and fins.
inline constexpr engine::Color Background{0.376f, 0.467f, 0.478f, 0};

/// Returns a new texture that the creature fills, turned by the rotation. Destroys the creature, also when it throws.
/// Throws `NullReferenceError` for a `ModelHolder` whose model has not arrived.
Ref<engine::Texture2D> RenderModelThumbnail(const Ref<ISceneCreature>& model, const engine::Quaternion& rotation,
                                            const ThumbnailOptions& options = {});
/// Returns a new texture that variant 0 of a design fills, seen at a slant; a flat fish from above.
Ref<engine::Texture2D> RenderDesignThumbnail(const Ref<FishDesign>& design, const ThumbnailOptions& options = {});
/// Draws a square of the thumbnail layer that is `size` wide, with its centre at `offset`, looking along z.
void RenderView(float size, const engine::Vector2& offset, const Ref<engine::RenderTexture>& target);

}

}
