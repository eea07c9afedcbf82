#pragma once
#include <cstdint>

namespace game {

enum class RepeatGuard : std::uint8_t { None, FrameGap, TimeGap };

/// Keeps an event from passing again too soon. The first one always passes.
struct RepeatLimit {
    RepeatGuard repeatGuard = RepeatGuard::None;
    int minFrameGap = 0;
    float minSecondsGap = 0;   ///< unscaled

    // of the last pass
    int lastFrame = -100;
    float lastTime = -100;

    bool CanRetrigger() const;
    void NotePass();
    bool operator==(const RepeatLimit&) const = default;
};

}
