/*
 * Mixes two skin textures at random, and picks a channel's list of textures.
 */
#include "genome/skin/SkinTexture.h"
#include "engine/scene/Random.h"

namespace game {

using namespace engine;

SkinTexture SkinTexture::Blend(const SkinTexture& a, const SkinTexture& b) {
    // Both numbers are drawn whatever the textures hold, so a blend takes a constant count from
    // the generator. A colour draw of 0.8 gives a's colour when the blend modes differ, and one
    // four fifths of the way to b's when they agree.
    auto colourDraw = Random::Value();
    auto maskDraw = Random::Value();
    const auto& colourSource = colourDraw > 0.5f ? a : b;
    const auto& maskSource = maskDraw > 0.5f ? a : b;
    return {.entryId = maskSource.entryId,
            .color = a.blendMode == b.blendMode ? Color::Lerp(a.color, b.color, colourDraw) : colourSource.color,
            .blendMode = colourSource.blendMode,
            .size = a.entryId == b.entryId ? Vector2::Lerp(a.size, b.size, maskDraw) : maskSource.size};
}

const std::vector<SkinTexture>& SkinTextureSet::GetArray(MarkingChannel channel) const {
    switch (channel) {
        case MarkingChannel::Primary: return primary;
        case MarkingChannel::Offset: return offset;
        case MarkingChannel::Overlay: return overlay;
        default: return secondary;
    }
}

}
