/*
 * Converts between clip time and real time, linear level and decibels, and pitch and semitones,
 * and maps a share onto the occlusion range. Both time conversions go through PitchOrOne, so a
 * pitch of 0 or below can't cause a division by zero or turn time negative.
 */
#include "audio/support/AudioTiming.h"
#include "audio/voices/SoundVoiceUpdater.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include <cmath>

namespace game::AudioTiming {

/// Slightly above the twelfth root of 2.
static constexpr float SemitoneRatio = 1.0594635f;
static constexpr float DecibelsPerDecade = 20;

float PitchOrOne(const engine::AudioSource& source) { return PositiveOrOne(source.Pitch()); }
float ClipToRealTime(float seconds, const engine::AudioSource& source) { return seconds / PitchOrOne(source); }
float RealToClipTime(float seconds, const engine::AudioSource& source) { return seconds * PitchOrOne(source); }

// A factor of 0.5 gives about -6, and 0 gives minus infinity.
float LinearToDecibels(float factor) { return DecibelsPerDecade * std::log10(factor); }
float DecibelsToLinear(float decibels) { return std::pow(10.0f, decibels / DecibelsPerDecade); }

float SemitonesToPitch(float semitones) {
    return semitones >= 0 ? std::pow(SemitoneRatio, semitones) : 1 / std::pow(SemitoneRatio, -semitones);
}

// Pitches below 1 are inverted and the result negated, mirroring SemitonesToPitch: 0.5 becomes
// -PitchToSemitones(2), about -12.
float PitchToSemitones(float pitch) {
    if (pitch > 0 && pitch < 1) return -PitchToSemitones(1 / pitch);
    return float(std::log(double(pitch)) / std::log(double(SemitoneRatio)));
}

float PercentPlayed(const engine::AudioSource& source) {
    return engine::Alive(source.Clip()) ? source.Time() / source.Clip()->Length() * 100 : 0;
}

// A source halted at time 0 reports false, like one that never started.
bool IsPaused(const engine::AudioSource& source) { return !source.IsPlaying() && PercentPlayed(source) > 0; }

float OcclusionRange(const SoundVoiceUpdater& updater) { return updater.GetOccludedCutoff() - updater.GetOcclusionAmount(); }
float LerpOcclusion(float share, const SoundVoiceUpdater& updater) {
    return updater.GetOcclusionAmount() + OcclusionRange(updater) * share;
}

}
