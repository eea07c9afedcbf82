/*
 * Runs the manager's work for a frame in two passes, `RunFramePass` and `Tick`. The first moves
 * fades and timers on before it starts due emitters, and fires queued events last. The second ends
 * with the registered updaters, which share one list of weak references. Idle windows are opened
 * by a play and closed by the first pass, which then refills the group's cycle.
 */
#include "audio/playing/FrameUpdate.h"
#include "audio/AudioManager.h"
#include "audio/AudioManagerCompanion.h"
#include "audio/control/BusControl.h"
#include "audio/control/VolumeFades.h"
#include "audio/events/CustomEvents.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/playing/WorkQueues.h"
#include "audio/voices/SoundVoiceUpdater.h"
#include "engine/scene/Time.h"

namespace game {

void FrameUpdate::RunFramePass() {
    manager_.Queues().AdvanceLowPassGlides();
    manager_.Fades().AdvanceBusFades();
    manager_.BusVoices().AdvanceTimers();
    manager_.Fades().AdvanceGroupFades();
    manager_.Fades().AdvanceGroupGlides();
    manager_.Queues().StartDueEmitters();
    ExpireIdleWindows();
    manager_.Events().FlushQueuedCustomEvents();
}

void FrameUpdate::Tick() {
    manager_.Queues().ServeTrackers();
    manager_.Companion().Tick();
    TickUpdaters();
}

void FrameUpdate::RegisterUpdater(SoundVoiceUpdater& updater) {
    if (std::ranges::find(activeUpdaters_, &updater, &WeakRef<SoundVoiceUpdater>::Peek) == activeUpdaters_.end())
        activeUpdaters_.emplace_back(&updater);
}

void FrameUpdate::UnregisterUpdater(SoundVoiceUpdater& updater) {
    auto entry = std::ranges::find(activeUpdaters_, &updater, &WeakRef<SoundVoiceUpdater>::Peek);
    if (entry != activeUpdaters_.end()) *entry = {};
}

void FrameUpdate::MarkGroupIdleWindow(std::string_view groupName, float idleSeconds) {
    auto entry = manager_.Groups().GetGroupEntry(groupName);
    if (!entry) return;
    // A present window keeps its own length: with 5 seconds, marks at 10 and 13 let it expire
    // after 18, whatever length the second mark gives.
    if (!entry->idleWindow) entry->idleWindow = {.idleSeconds = idleSeconds};
    entry->idleWindow->lastPlayTime = engine::Time::UnscaledNow();
}

void FrameUpdate::ExpireIdleWindows() {
    manager_.Groups().ForEachGroup([](SoundGroupEntry& entry) {
        auto& window = entry.idleWindow;
        if (!window || window->lastPlayTime + window->idleSeconds >= engine::Time::UnscaledNow()) return;
        window.reset();
        entry.cycle.Refill(*entry.group);
    });
}

void FrameUpdate::TickUpdaters() {
    // Goes by index, because an updater may register another during its tick and make the vector
    // reallocate. One that is found disabled loses its entry and must register again.
    for (std::size_t i = 0; i < activeUpdaters_.size(); ++i) {
        auto updater = activeUpdaters_[i].Lock();
        if (engine::Alive(updater) && updater->IsEnabled()) updater->Tick();
        else activeUpdaters_[i] = {};
    }
    std::erase_if(activeUpdaters_, [](auto& updater) { return !updater.Peek(); });
}

}
