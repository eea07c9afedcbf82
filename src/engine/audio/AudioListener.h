#pragma once
#include "engine/scene/Component.h"

namespace engine {

/// The pose from which 3D sources are heard. The listener enabled last counts; without one they are heard from the origin.
class AudioListener : public Component {
public:
    static bool IsPaused();
    /// Holds all sources but those with `ignoreListenerPause`, and postpones their scheduled starts and ends by the length of the pause.
    /// They still count as playing, and the audio clock keeps running.
    static void SetPaused(bool paused);

    void OnEnable() override;
    void OnDisable() override;
};

}
