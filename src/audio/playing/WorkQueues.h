#pragma once
#include "base/Ref.h"

namespace game {

class AudioManager;
class SoundVoice;
class SoundVoiceUpdater;

/// The work that the manager spreads over frames.
class WorkQueues {
public:
    explicit WorkQueues(AudioManager& manager) : manager_(manager) {}

    /// Does nothing if the updater is queued already.
    void QueueForOcclusion(SoundVoiceUpdater& updater);
    bool HasPendingUpdaters() const;
    /// Empty when none is queued, or when the first one is gone.
    Ref<SoundVoiceUpdater> DequeuePendingUpdater();

    /// True also for a glide that has ended.
    bool HasLowPassGlide(const SoundVoice& voice) const;
    void RemoveLowPassGlide(const SoundVoice& voice);

private:
    [[maybe_unused]] AudioManager& manager_;
};

}
