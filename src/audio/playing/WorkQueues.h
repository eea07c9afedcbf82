#pragma once
#include "audio/support/Fade.h"
#include "base/Ref.h"
#include <vector>

namespace game {

class AmbientTracker;
class AudioManager;
class IAmbientEmitter;
class SoundVoice;
class SoundVoiceUpdater;

/// The work that the manager spreads over frames. Whatever is queued already is not queued again; what is destroyed meanwhile is skipped.
class WorkQueues {
public:
    explicit WorkQueues(AudioManager& manager) : manager_(manager) {}

    /// The emitter starts in the next frame. Both do nothing while the application quits.
    void RequestEmitterStart(IAmbientEmitter& emitter);
    void CancelEmitterStart(const IAmbientEmitter& emitter);
    void StartDueEmitters();

    /// The tracker stays in the queue until it is destroyed or disabled.
    void QueueTracker(AmbientTracker& tracker);
    /// Checks the trackers in turn, until `trackerChecksPerFrame` of them have had work to do.
    void ServeTrackers();

    void QueueForOcclusion(SoundVoiceUpdater& updater);
    bool HasPendingUpdaters() const { return !pendingUpdaters_.empty(); }
    /// Empty when none is queued, or when the first one is gone.
    Ref<SoundVoiceUpdater> DequeuePendingUpdater();

    /// Moves the cutoff of the voice's low-pass filter, if it has one. Warns and does nothing while `HasLowPassGlide`.
    /// It is meant for occlusion: a playing voice that uses none opens its filter again with each tick.
    void StartLowPassGlide(SoundVoice& voice, float seconds, float targetHertz);
    /// True also for a glide that has ended.
    bool HasLowPassGlide(const SoundVoice& voice) const;
    void RemoveLowPassGlide(const SoundVoice& voice);
    void AdvanceLowPassGlides();

private:
    struct EmitterStartRequest {
        int frame = 0;
        WeakRef<IAmbientEmitter> emitter;
    };
    struct LowPassGlide {
        WeakRef<SoundVoice> voice;
        Fade cutoff;
        bool active = true;
    };

    AudioManager& manager_;
    std::vector<EmitterStartRequest> emitterStartRequests_;   ///< in the order of their frames
    std::vector<WeakRef<AmbientTracker>> trackerQueue_;
    std::vector<WeakRef<SoundVoiceUpdater>> pendingUpdaters_;
    std::vector<LowPassGlide> lowPassGlides_;
};

}
