/*
 * Compares, copies and varies the styles that colour painted layers, and holds the shared ones.
 * Random variation fills the effective tints and leaves the base tints alone, so a clone can be
 * varied afresh.
 */
#include "genome/skin/SkinStyle.h"
#include "rendering/baking/MaterialLibrary.h"
#include <limits>

namespace game {

using engine::Color;

namespace {

// The id is a filler: `hasSecondTexture` stays false, so `GetEntry` doesn't look it up.
SkinStyle SharedStyle(std::string name, const Color& tint, const Color& secondTint) {
    return {.name = std::move(name),
            .tint = tint,
            .secondTint = secondTint,
            .size = {1, 1},
            .secondTextureId = std::numeric_limits<MaterialEntryId>::max()};
}

SkinStyle Grey(int percent) {
    auto level = float(percent) / 100;
    return SharedStyle("Grey" + std::to_string(percent), {level, level, level}, {level, level, level});
}

}

SkinStyle SkinStyle::Clone() const {
    auto copy = *this;
    copy.effectiveTint = {};
    copy.secondEffectiveTint = {};
    return copy;
}

// The id of an unused second texture doesn't count, but the second tint and the size do even then.
bool SkinStyle::Equals(const SkinStyle& other) const {
    if (hasSecondTexture != other.hasSecondTexture) return false;
    if (hasSecondTexture && secondTextureId != other.secondTextureId) return false;
    return Color::Approximately(tint, other.tint) && Color::Approximately(secondTint, other.secondTint) &&
           engine::Vector2::Approximately(size, other.size) && blendMode == other.blendMode && orientation == other.orientation;
}

// Since the tints are averaged first, a style of black and white scores 1 against one of two mid
// greys.
float SkinStyle::Similarity(const SkinStyle& a, const SkinStyle& b) {
    auto difference = Color::Lerp(a.tint, a.secondTint, 0.5f) - Color::Lerp(b.tint, b.secondTint, 0.5f);
    return ((1 - std::abs(difference.r)) + (1 - std::abs(difference.g)) + (1 - std::abs(difference.b))) / 3;
}

const MaterialEntry* SkinStyle::GetEntry() const {
    return hasSecondTexture ? MaterialLibrary::Instance()->FindEntry(secondTextureId) : nullptr;
}

// The flips change signs alone, while the quarter turns also swap the sizes: a tile of (2, 3)
// gives (3, 2, 0, 1) for `QuarterTurn`.
engine::Vector4 SkinStyle::OrientVector(const engine::Vector2& tile) const {
    switch (orientation) {
        case TextureOrientation::FlippedU: return {-tile.x, tile.y, 1, 0};
        case TextureOrientation::FlippedV: return {tile.x, -tile.y, 1, 0};
        case TextureOrientation::QuarterTurn: return {tile.y, tile.x, 0, 1};
        case TextureOrientation::HalfTurn: return {-tile.x, -tile.y, 1, 0};
        case TextureOrientation::ThreeQuarterTurn: return {-tile.y, -tile.x, 0, 1};
        default: return {tile.x, tile.y, 1, 0};
    }
}

// The second tint draws before the first. Swapping them would change the colours that a given seed
// produces.
void SkinStyle::ApplyVariation(SubtractiveRandom& random) {
    if (hasSecondTexture) secondEffectiveTint = variation.ApplyRandom(secondTint, random);
    effectiveTint = variation.ApplyRandom(tint, random);
}

// The order fixes the ids: `MidGreyStyle`, 10007, is index 7, Grey50. A style inserted before the
// end would shift those after it.
std::span<const SkinStyle> SharedSkinStyles() {
    // clang-format off
    static const std::array styles{
        SharedStyle("White", Color::white, Color::white),
        SharedStyle("Black", Color::black, Color::black),
        SharedStyle("FlatRelief", {0.5f, 0.5f, 1}, Color::black),
        Grey(10), Grey(20), Grey(30), Grey(40), Grey(50), Grey(60), Grey(70), Grey(80), Grey(90), Grey(45), Grey(55)};
    // clang-format on
    return styles;
}

}
