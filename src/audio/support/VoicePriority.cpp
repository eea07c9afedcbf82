/*
 * Estimates how loud a source is at the listener and turns that into a priority, with larger
 * numbers for quieter voices.
 */
#include "audio/support/VoicePriority.h"
#include "audio/AudioManager.h"
#include "audio/support/AudioTiming.h"
#include "base/Numbers.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Transform.h"

namespace game::VoicePriority {

static constexpr float AudibilityAtClipEnd = 0.1f;

static float AudibilityAt(float distance, const engine::AudioSource& source) {
    auto volume = source.Volume();
    auto beyondMinimum = distance - source.MinDistance();
    // With volume 1, minimum distance 2 and distance 10, this is 1 / max(2, 8) = 0.125.
    if (source.rolloffMode == engine::AudioRolloffMode::Logarithmic) return volume / std::max(source.MinDistance(), beyondMinimum);
    // Linear fall-off: with volume 1, minimum 10, maximum 110 and distance 60, half the volume is
    // left.
    return volume - volume * Clamp01(std::max(0.0f, beyondMinimum) / (source.MaxDistance() - source.MinDistance()));
}

void SetAudibilityPriority(engine::AudioSource& source, Age age) {
    auto listener = AudioManager::GetListenerTransform();
    if (!listener) return;
    if (source.SpatialBlend() == 0) {
        source.priority = High;
        return;
    }
    auto audibility = AudibilityAt(engine::Vector3::Distance(source.GetTransform().Position(), listener->Position()), source);
    if (age == Age::Counts && !source.loop)
        audibility += (audibility * AudibilityAtClipEnd - audibility) * Clamp01(AudioTiming::PercentPlayed(source) * 0.01f);
    // An audibility of 0.25 gives 0.75 * 112 + 16 = 100; 1 or more gives High.
    source.priority = ToInteger<int>(Clamp01(1 - audibility) * (Low - High) + High);
}

}
