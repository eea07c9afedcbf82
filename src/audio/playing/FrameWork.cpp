/*
 * Drives the bus timers, the queued custom events, the companion and the registered updaters. In
 * the first pass the timers come before the events; in the second the companion comes before the
 * updaters. The updaters are held weakly, so registration doesn't keep them alive.
 */
#include "audio/playing/FrameWork.h"
#include "audio/AudioManager.h"
#include "audio/AudioManagerCompanion.h"
#include "audio/control/BusControl.h"
#include "audio/events/CustomEvents.h"
#include "audio/voices/SoundVoiceUpdater.h"

namespace game {

void FrameWork::RunFramePass() {
    // TODO(playing): low-pass glides, bus fades
    manager_.BusVoices().AdvanceTimers();
    // TODO(playing): group fades, group glides, emitter starts, idle windows
    manager_.Events().FlushQueuedCustomEvents();
}

void FrameWork::Tick() {
    // TODO(playing): serve the queued trackers
    manager_.Companion().Tick();
    TickUpdaters();
}

void FrameWork::RegisterUpdater(SoundVoiceUpdater& updater) {
    if (std::ranges::find(activeUpdaters_, &updater, &WeakRef<SoundVoiceUpdater>::Peek) == activeUpdaters_.end())
        activeUpdaters_.emplace_back(&updater);
}

void FrameWork::UnregisterUpdater(SoundVoiceUpdater& updater) {
    auto entry = std::ranges::find(activeUpdaters_, &updater, &WeakRef<SoundVoiceUpdater>::Peek);
    if (entry != activeUpdaters_.end()) *entry = {};
}

void FrameWork::TickUpdaters() {
    for (std::size_t i = 0; i < activeUpdaters_.size(); ++i) {
        // The locked reference keeps the updater alive through its own tick, even if that tick
        // unregisters it. The size is read anew in each round, so updaters added meanwhile are
        // reached too.
        auto updater = activeUpdaters_[i].Lock();
        if (engine::Alive(updater) && updater->IsEnabled()) updater->Tick();
        else activeUpdaters_[i] = {};
    }
    std::erase_if(activeUpdaters_, [](auto& updater) { return !updater.Peek(); });
}

}
