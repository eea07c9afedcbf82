#pragma once
#include "audio/stock/SoundId.h"
#include "audio/stock/SoundRecipe.h"
#include <optional>

/// The game's own sounds.
namespace game::StockSounds {

/// An effect is played once; ambience loops. Each has a bus of its name.
enum class Role : std::uint8_t { Effect, Ambience };

struct Sound {
    SoundId id;
    Role role = Role::Effect;
    SoundRecipe recipe;
    std::span<const float> tunings;           ///< one for each variation
    float minGap = 0;                         ///< the seconds after a play in which the sound isn't played again
    float fadeInTime = 0;                     ///< in seconds
    std::optional<float> musicDucking = {};   ///< in decibels
};

/// One for each `SoundId`.
std::span<const Sound> All();

}
