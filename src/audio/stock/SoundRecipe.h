#pragma once
#include "audio/stock/Synthesis.h"
#include "base/Ref.h"
#include <string>

namespace engine {
class AudioClip;
}

namespace game {

/// Bubbles that ring one by one at random moments. A large bubble sounds lower, longer and louder than a small one.
struct BubbleSwarm {
    int count = 1;
    float start = 0;    ///< in seconds
    float spread = 0;   ///< the seconds over which they follow each other
    float lowHertz = 400;
    float highHertz = 1600;
    float gain = 1;
    float fadeTo = 1;   ///< the fraction of the gain that is left for the last one
};

/// A sound as the sum of its layers. What passes the end goes on at the start, which only a loop's layers may do.
struct SoundRecipe {
    float seconds = 1;
    int channels = 1;
    float peak = 0.5f;   ///< the size of the largest sample
    std::span<const Synthesis::Tone> tones = {};
    std::span<const Synthesis::Noise> noises = {};
    std::span<const BubbleSwarm> bubbles = {};

    /// Returns a clip that is computed when it is first played; the layers must outlive it.
    /// The seed decides on the noise and the bubbles, and `tuning` multiplies every frequency.
    Ref<engine::AudioClip> MakeClip(std::string name, int seed, float tuning) const;
};

}
