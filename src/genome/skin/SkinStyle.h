#pragma once
#include "genome/skin/ColorVariation.h"
#include "genome/skin/SkinCodes.h"
#include <span>
#include <string>

namespace game {

struct MaterialEntry;

/// Names a style: an index into the design's own styles, or `FirstSharedStyle` plus an index into the shared ones.
using StyleId = std::int32_t;
inline constexpr StyleId NoStyle = -1;
inline constexpr StyleId FirstSharedStyle = 10000;
inline constexpr StyleId WhiteStyle = 10000;
inline constexpr StyleId BlackStyle = 10001;
inline constexpr StyleId FlatReliefStyle = 10002;
inline constexpr StyleId MidGreyStyle = 10007;

/// How a painted layer is coloured.
struct SkinStyle {
    std::string name = "Style";
    bool hasSecondTexture = false;
    engine::Color tint = engine::Color::black;
    engine::Color secondTint = engine::Color::black;   ///< used with the second texture
    engine::Vector2 size{100, 100};                    ///< of one tile of the second texture
    MaterialEntryId secondTextureId = 0;
    LayerBlendMode blendMode = LayerBlendMode::Normal;
    TextureOrientation orientation = TextureOrientation::Upright;   ///< of the second texture
    ColorVariation variation{};
    engine::Color effectiveTint{};   ///< clear until `ApplyVariation`, and so always in a shared style
    engine::Color secondEffectiveTint{};

    /// Returns a copy without the effective tints.
    SkinStyle Clone() const;
    /// Whether both paint alike. Names and variations don't count.
    bool Equals(const SkinStyle& other) const;
    /// Compares the means of each style's two tints: 1 for the same, 0 for black against white.
    static float Similarity(const SkinStyle& a, const SkinStyle& b);

    /// Returns the mask of the second texture; null without one, or when the library doesn't have it.
    const MaterialEntry* GetEntry() const;
    /// Returns a tile's size, mirrored by the orientation, followed by (1, 0), or by (0, 1) when the axes are swapped.
    engine::Vector4 OrientVector(const engine::Vector2& tile) const;
    /// Varies the second tint, if there is a second texture, and then the first.
    void ApplyVariation(SubtractiveRandom& random);
};

/// The styles that every design may use: white, black, flat relief and eleven greys.
std::span<const SkinStyle> SharedSkinStyles();

}
