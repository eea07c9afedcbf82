#pragma once
#include "rendering/baking/LayerBlendMode.h"
#include <array>
#include <cstdint>

namespace game {

/// The id of a mask in the material library.
using MaterialEntryId = std::uint64_t;

/// The textures that a marking can paint into.
enum class MarkingChannel : std::int32_t {
    Primary,     ///< colour
    Offset,      ///< relief, as a normal map
    Secondary,   ///< the skin's third texture
    Overlay,     ///< opacity of the fins
    FirstSpare,
    SecondSpare
};
inline constexpr int MarkingChannelCount = int(MarkingChannel::SecondSpare) + 1;

/// Returns the channel's place in a table of channels. A number that is no channel selects the primary one.
constexpr std::size_t ChannelIndex(MarkingChannel channel) { return std::size_t(channel) < MarkingChannelCount ? std::size_t(channel) : 0; }

/// Decides from which parent a child inherits a marking. The numbers are fixed.
enum class MarkingGroup : std::int32_t {
    None = 0,              ///< never inherited
    Base = 1000,           ///< drawn lowest; its parent also gives textures and styles
    Mixed = 3000,          ///< from one or both parents
    Variant = 6000,        ///< its parent alternates with the variant number
    FirstDetail = 7000,    ///< whole from one parent
    Undercoat = 7100,      ///< whole from one parent; drawn just above `Base`
    SecondDetail = 7200,   ///< whole from one parent
    Accent = 7300,         ///< from the parent that gives the gill colours
    Dominant = 7400        ///< from the parent that the child is nearer to
};
inline constexpr std::array SharedGroupKeys{MarkingGroup::None,         MarkingGroup::Base,        MarkingGroup::Mixed,
                                            MarkingGroup::Variant,      MarkingGroup::FirstDetail, MarkingGroup::Undercoat,
                                            MarkingGroup::SecondDetail, MarkingGroup::Accent,      MarkingGroup::Dominant};

/// The surface that a set of markings paints.
enum class SurfaceCode : std::int32_t { Body = 0, Eye = 3, Appendage = 4, Mouth = 6, Gill = 7, Unassigned = 8 };

enum class TextureOrientation : std::int32_t { Upright, FlippedU, FlippedV, QuarterTurn, HalfTurn, ThreeQuarterTurn };

}
