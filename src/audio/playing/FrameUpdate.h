#pragma once
#include "base/Ref.h"
#include <string_view>
#include <vector>

namespace game {

class AudioManager;
class SoundVoiceUpdater;

/// What the manager does in every frame.
class FrameUpdate {
public:
    explicit FrameUpdate(AudioManager& manager) : manager_(manager) {}

    /// Advances the fades, glides and timers, starts the emitters that are due, and fires the queued events.
    void RunFramePass();
    /// Serves the ambient trackers, the occlusion driver and the enabled updaters.
    void Tick();

    /// Does nothing if the updater is registered already.
    void RegisterUpdater(SoundVoiceUpdater& updater);
    void UnregisterUpdater(SoundVoiceUpdater& updater);

    /// The group begins a new cycle of variations after this many unscaled seconds. Marking it again restarts the present window.
    void MarkGroupIdleWindow(std::string_view groupName, float idleSeconds);

private:
    void ExpireIdleWindows();
    void TickUpdaters();

    AudioManager& manager_;
    /// An unregistered updater leaves an empty entry until the end of the tick, since updaters come and go while it runs.
    std::vector<WeakRef<SoundVoiceUpdater>> activeUpdaters_;
};

}
