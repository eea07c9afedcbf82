#pragma once
#include "engine/math/Color.h"
#include <cstdint>

namespace game {

/// One of the colours of a fish: the species' own, and the tint that the player lays over it.
struct ColourSlotEntry {
    /// A fish has at most this many slots.
    static constexpr int MaxCount = 6;

    std::uint8_t slot = 0;
    engine::Color32 baseColour{};
    engine::Color32 tint{};
    float weight = 0;   ///< how strongly the tint shows, from 0 to 1
    bool operator==(const ColourSlotEntry&) const = default;
};

}
