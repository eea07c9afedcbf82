/*
 * Turns a recipe's layers into the samples of a clip. The clip's callback holds a copy of the
 * recipe and mixes tones, then noises, then bubbles into one buffer, which is scaled last. One
 * seeded generator serves the noises and the bubbles in turn, so a change to a noise layer also
 * changes the bubbles after it.
 */
#include "audio/stock/SoundRecipe.h"
#include "core/values/SeededRandom.h"
#include "engine/audio/AudioClip.h"
#include <cmath>

namespace game {

namespace {
using namespace Synthesis;

// Seven halvings leave less than 1% of the loudness, so little remains to be cut. At 1000 Hz the
// half-life is about 8 ms, and the bubble lasts 56 ms.
constexpr float BubbleHalfLives = 7;     ///< for which a bubble rings
constexpr float MinBubbleRise = 1.25f;   ///< of its pitch, as it nears the surface
constexpr float MaxBubbleRise = 1.9f;
constexpr float BubbleAttackPeriods = 1;   ///< after which a bubble rings at its loudest
constexpr float BubblePanSpread = 0.7f;

/// In seconds. The damping is that of an air bubble in water.
float BubbleHalfLife(float hertz) { return std::log(2.0f) / (0.043f * hertz + 0.0014f * hertz * std::sqrt(hertz)); }

void AddBubbles(SampleBuffer& buffer, const BubbleSwarm& swarm, float tuning, SeededRandom& random) {
    for (int index = 0; index < swarm.count; ++index) {
        // Picks a random moment within one of `count` equal slots, which prevents long gaps. The
        // third of 5 bubbles falls between 0.4 and 0.6 of the spread.
        auto share = (float(index) + random.NextFloat01()) / float(swarm.count);
        // Spreads the pitches evenly by ratio, not by difference: between 400 and 1600 Hz, a draw
        // of 0.5 gives a factor of 2, thus 800 Hz.
        auto smallness = std::pow(swarm.highHertz / swarm.lowHertz, random.NextFloat01());
        auto hertz = swarm.lowHertz * smallness * tuning;
        auto halfLife = BubbleHalfLife(hertz);
        auto strength = std::lerp(0.35f, 1.0f, random.NextFloat01()) * std::lerp(1.0f, swarm.fadeTo, share);
        buffer.Add(Chirp{
            .start = swarm.start + share * swarm.spread,
            .hertz = hertz,
            .glide = std::lerp(MinBubbleRise, MaxBubbleRise, random.NextFloat01()),
            .gain = swarm.gain * strength / std::sqrt(smallness),
            .pan = BubblePanSpread * (2 * random.NextFloat01() - 1),
            .envelope =
                {.length = BubbleHalfLives * halfLife, .attack = BubbleAttackPeriods / hertz, .halfLife = halfLife, .release = halfLife},
        });
    }
}

void Render(const SoundRecipe& recipe, int seed, float tuning, std::span<float> values) {
    SampleBuffer buffer(values, recipe.channels);
    SeededRandom random(seed);
    // Tones and noises are copied, because the spans are read-only. A glide is a ratio and needs
    // no tuning.
    for (auto tone : recipe.tones) {
        tone.hertz *= tuning;
        buffer.Add(tone);
    }
    for (auto noise : recipe.noises) {
        noise.hertz *= tuning;
        buffer.Add(noise, random);
    }
    for (auto& swarm : recipe.bubbles) AddBubbles(buffer, swarm, tuning, random);
    // Must follow every layer. It makes the layers' gains matter only in relation to each other.
    buffer.Normalize(recipe.peak);
}
}

Ref<engine::AudioClip> SoundRecipe::MakeClip(std::string name, int seed, float tuning) const {
    engine::AudioClipFormat format{.samples = int(engine::AudioSettings::SampleAt(seconds)), .channels = channels};
    return New<engine::AudioClip>(std::move(name), format,
                                  [recipe = *this, seed, tuning](std::span<float> values) { Render(recipe, seed, tuning, values); });
}

}
