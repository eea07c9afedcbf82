/*
 * Keeps the lists of audio work that is done bit by bit: emitters waiting to start, trackers to
 * check, updaters waiting for occlusion, and running low-pass glides. The first three are served
 * from the front, while the glides all advance together. Entries refer weakly to their objects, so
 * each one is tested for life when its turn comes.
 */
#include "audio/playing/WorkQueues.h"
#include "audio/AudioManager.h"
#include "audio/playing/AmbientTracker.h"
#include "audio/playing/IAmbientEmitter.h"
#include "audio/support/AudioLog.h"
#include "audio/voices/SoundVoiceUpdater.h"
#include "engine/audio/AudioFilters.h"
#include "engine/scene/Time.h"

namespace game {

namespace {
template <class T> void Enqueue(std::vector<WeakRef<T>>& queue, T& item) {
    if (std::ranges::find(queue, &item, &WeakRef<T>::Peek) == queue.end()) queue.emplace_back(&item);
}

// The queue must not be empty. The entry is out of the queue before the caller uses it, so code
// that runs for it may queue again.
template <class T> T Dequeue(std::vector<T>& queue) {
    auto first = std::move(queue.front());
    queue.erase(queue.begin());
    return first;
}
}

void WorkQueues::RequestEmitterStart(IAmbientEmitter& emitter) {
    auto isListed = std::ranges::any_of(emitterStartRequests_, [&](auto& request) { return request.emitter.Peek() == &emitter; });
    // New requests go to the back with the current frame plus one, which keeps the list sorted by
    // frame. A request made in frame 100 is due in 101.
    if (!isListed && !AudioManager::IsQuitting()) emitterStartRequests_.push_back({engine::Time::FrameCount() + 1, &emitter});
}

void WorkQueues::CancelEmitterStart(const IAmbientEmitter& emitter) {
    if (AudioManager::IsQuitting()) return;
    std::erase_if(emitterStartRequests_, [&](auto& request) { return request.emitter.Peek() == &emitter; });
}

void WorkQueues::StartDueEmitters() {
    if (AudioManager::IsQuitting()) return;
    // The sorting allows a stop at the first entry that isn't due. An emitter that asks again from
    // StartSound is due a frame later, so it can't keep this loop running.
    while (!emitterStartRequests_.empty() && emitterStartRequests_.front().frame <= engine::Time::FrameCount()) {
        auto emitter = Dequeue(emitterStartRequests_).emitter.Lock();
        if (engine::Alive(emitter)) engine::Debug::Contain(typeid(IAmbientEmitter), [&] { emitter->StartSound(); });
    }
}

void WorkQueues::QueueTracker(AmbientTracker& tracker) { Enqueue(trackerQueue_, tracker); }

void WorkQueues::ServeTrackers() {
    int busy = 0;
    // The starting size bounds the loop, so no tracker gets two turns in one call. With five
    // trackers, a limit of 2 and work for the first and third, the call ends after the third and
    // the next one begins with the fourth.
    for (auto left = trackerQueue_.size(); left > 0 && busy < manager_.settings.trackerChecksPerFrame; --left) {
        auto tracker = Dequeue(trackerQueue_).Lock();
        if (!engine::Alive(tracker) || !tracker->IsEnabled()) continue;
        // Goes back to the end before the check, so that a QueueTracker call made during it finds
        // the tracker listed.
        trackerQueue_.emplace_back(tracker);
        if (tracker->Check()) ++busy;
    }
}

void WorkQueues::QueueForOcclusion(SoundVoiceUpdater& updater) { Enqueue(pendingUpdaters_, updater); }

Ref<SoundVoiceUpdater> WorkQueues::DequeuePendingUpdater() {
    if (pendingUpdaters_.empty()) return {};
    auto updater = Dequeue(pendingUpdaters_).Lock();
    return engine::Alive(updater) ? updater : nullptr;
}

void WorkQueues::StartLowPassGlide(SoundVoice& voice, float seconds, float targetHertz) {
    if (HasLowPassGlide(voice))
        return AudioLog::LogWarning("The low-pass filter of the voice " + AudioLog::Quoted(voice.GetName()) + " has a glide already.");
    auto filter = voice.GetLowPassFilter();
    if (!filter) return;
    LowPassGlide glide{&voice, Fade::Starting(engine::Time::UnscaledNow(), seconds, filter->CutoffFrequency(), targetHertz)};
    // The slot of an ended glide is reused before the list grows.
    auto idle = std::ranges::find(lowPassGlides_, false, &LowPassGlide::active);
    if (idle != lowPassGlides_.end()) *idle = glide;
    else lowPassGlides_.push_back(glide);
}

bool WorkQueues::HasLowPassGlide(const SoundVoice& voice) const {
    return std::ranges::any_of(lowPassGlides_, [&](auto& glide) { return glide.voice.Peek() == &voice; });
}

void WorkQueues::RemoveLowPassGlide(const SoundVoice& voice) {
    std::erase_if(lowPassGlides_, [&](auto& glide) { return glide.voice.Peek() == &voice; });
}

void WorkQueues::AdvanceLowPassGlides() {
    auto now = engine::Time::UnscaledNow();
    for (auto& glide : lowPassGlides_) {
        if (!glide.active) continue;
        auto filter = engine::Alive(glide.voice) ? glide.voice->GetLowPassFilter() : nullptr;
        // The cutoff is written before the end is tested, so a glide that ends in this step still
        // gets its last value. The clock must be the one that StartLowPassGlide used.
        if (filter) filter->SetCutoffFrequency(glide.cutoff.ValueAt(now));
        glide.active = filter && !glide.cutoff.IsOver(now);
    }
}

}
