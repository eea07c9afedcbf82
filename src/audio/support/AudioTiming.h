#pragma once

namespace engine {
class AudioSource;
}
namespace game {
class SoundVoiceUpdater;
}

/// Conversions of time, level and pitch. A pitch that isn't above 0 counts as 1.
namespace game::AudioTiming {

constexpr float PositiveOrOne(float value) { return value > 0 ? value : 1; }
constexpr float SafeDivide(float dividend, float divisor) { return dividend / PositiveOrOne(divisor); }

float PitchOrOne(const engine::AudioSource& source);
float ClipToRealTime(float seconds, const engine::AudioSource& source);
float RealToClipTime(float seconds, const engine::AudioSource& source);

float LinearToDecibels(float factor);
float DecibelsToLinear(float decibels);
float SemitonesToPitch(float semitones);
float PitchToSemitones(float pitch);

/// From 0 to 100; 0 without a clip.
float PercentPlayed(const engine::AudioSource& source);
/// Whether the source stands still in the middle of its clip.
bool IsPaused(const engine::AudioSource& source);

/// The occluded cutoff minus the occlusion amount.
float OcclusionRange(const SoundVoiceUpdater& updater);
/// The occlusion amount at 0, the occluded cutoff at 1.
float LerpOcclusion(float share, const SoundVoiceUpdater& updater);

}
