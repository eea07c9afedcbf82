/*
 * Goes through one group's voices and stops the old ones or shifts the pitch of the active ones.
 * Each voice is checked when its turn comes.
 */
#include "audio/control/GroupVoices.h"
#include "audio/groups/SoundGroupEntry.h"
#include "audio/voices/SoundVoiceUpdater.h"
#include "base/StoredText.h"
#include "engine/scene/Time.h"
#include "engine/system/Debug.h"
#include <cmath>

namespace game::GroupVoices {

void EndOlderThan(SoundGroupEntry& group, float age, float fadeSeconds) {
    group.ForEachVoice([&](VoiceEntry& entry) {
        auto& voice = *entry.voice;
        // At time 10 with an age of 2, a voice started at 7.5 is ended, while one started at
        // exactly 8 plays on.
        auto isOlder = engine::Time::UnscaledNow() - voice.GetPlayStartRealtime() > age;
        if (!isOlder || !(voice.IsActive() || voice.IsPaused())) return;
        if (fadeSeconds > 0) voice.FadeOutAndStop(fadeSeconds);
        else voice.Stop();
    });
}

int GlidePitch(SoundGroupEntry& group, float offset, float seconds) {
    int count = 0;
    group.ForEachVoice([&](VoiceEntry& entry) {
        // A copy, so that the check after `StopGlide` doesn't rely on the entry.
        auto voice = entry.voice;
        if (!voice->IsActive()) return;
        if (voice->IsPitchGliding() && voice->GetUpdater()) voice->GetUpdater()->StopGlide();
        // the ended glide's callback may have stopped or deleted the voice
        if (!engine::Alive(voice) || !voice->IsActive()) return;
        voice->AddPitch(offset, seconds);
        ++count;
    });
    return count;
}

bool CheckPitchOffset(float offset) {
    // Both ends of the range are allowed. A NaN fails the comparison and is rejected.
    if (std::abs(offset) <= SoundVoice::MaxPitch) return true;
    engine::Debug::LogError("The pitch offset " + StoredText::FromNumber(offset) + " is not between -3 and 3.");
    return false;
}

}
