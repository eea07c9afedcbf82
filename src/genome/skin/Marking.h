#pragma once
#include "engine/math/Color.h"
#include "genome/skin/SkinStyle.h"
#include "geometry/Outline2D.h"
#include <array>
#include <optional>

namespace game {

/// How a marking paints into one channel.
struct MarkingLayer {
    static constexpr std::int32_t NotDrawn = -1;

    MaterialEntryId entryId = 0;
    std::int32_t drawIndex = NotDrawn;   ///< place in the channel's drawing order, dense from 0
    StyleId styleId = NoStyle;
    engine::Color ownColor{};   ///< used without a style
    engine::Color tint = engine::Color::white;
    engine::Vector4 parameters{};

    bool operator==(const MarkingLayer&) const = default;
};

enum class BandMode : std::int32_t {
    Straight = 0,         ///< plain quads along the fin's rays
    Flared = 1,           ///< quads that widen towards the fin's edge
    Ribbon = 10,          ///< a strip along the fin's edge
    TaperedRibbon = 20,   ///< the same, narrowing to its end
};

/// A band that follows the fin whose pattern holds the marking.
struct PartBandShape {
    /// The fin's bounds, with their origin at the corner of smallest x and largest y. Set by `MarkingSet::Relink`.
    engine::Vector2 cornerMin{};
    engine::Vector2 cornerMax{};
    engine::Vector2 frameSize{};
    float spanStart = 0;   ///< along the fin's base, 0 to 1
    float spanEnd = 0;
    std::int32_t segments = 0;   ///< at least 2
    float spacing = 0;           ///< gap between quads, in quad widths; -1 makes each span the whole band
    BandMode mode = BandMode::Straight;
    float chevronScale = 1;   ///< how far a ribbon reaches back into the fin

    bool operator==(const PartBandShape&) const = default;
};

/// One mark on the skin, in the side view's coordinates. Its shape is the band if it has one, else the outline, else the quad.
struct Marking {
    std::array<MarkingLayer, MarkingChannelCount> layers{};   ///< by `MarkingChannel`
    MarkingGroup group = MarkingGroup::None;
    TextureOrientation orientation = TextureOrientation::Upright;
    float dropChance = 0;   ///< that a single fish lacks the marking

    std::optional<Outline2D> outline{};
    float strokeWidthMin = 1;
    float strokeWidthMax = 2;
    bool centred = false;      ///< a stroke along the outline, instead of a filled shape with a rim
    bool closed = true;        ///< the stroke joins its last point to its first
    float waveFrequency = 1;   ///< waves of width along the outline
    bool taper = true;         ///< a centred stroke fades at both ends

    std::optional<PartBandShape> bandShape{};
    std::array<engine::Vector2, 4> quad{{{-5, -5}, {5, -5}, {5, 5}, {-5, 5}}};

    MarkingLayer& GetLayer(MarkingChannel channel) { return layers.at(std::size_t(channel)); }
    const MarkingLayer& GetLayer(MarkingChannel channel) const { return layers.at(std::size_t(channel)); }
    bool HasOutline() const { return outline.has_value(); }
    bool HasBandShape() const { return bandShape.has_value(); }
};

}
