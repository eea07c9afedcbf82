#pragma once
#include "engine/scene/Component.h"

namespace game {

class AudioManager;

/// The steps by which a manager reads its scene when it wakes.
class AudioStartup {
public:
    explicit AudioStartup(AudioManager& manager) : manager_(manager) {}

    /// Destroys the manager's object if another manager is ready already. Returns whether it did.
    bool RemoveIfDuplicate();
    void Run();

private:
    void PrepareListener();
    void PreparePlayers();
    void RegisterChild(engine::GameObject& child);
    void ApplySavedBusVolumes();
    void RunStartupSequence();
    /// Plays a voice silently, so that the first real sound doesn't pay for opening the mixer.
    void WarmUp();

    AudioManager& manager_;
};

}
