#pragma once
#include "base/Numbers.h"
#include <algorithm>
#include <functional>

namespace game {

/// Runs when a fade, glide or wait has ended. May be empty.
using AudioCallback = std::function<void()>;

/// A value that moves linearly between two moments: a volume, a pitch or a cutoff. The clock is the user's: seconds, or counted frames.
struct Fade {
    /// Fades and glides of at most this many seconds take effect at once.
    static constexpr float InstantSeconds = 0.1f;

    float from = 0;
    float to = 0;
    float startTime = 0;
    float endTime = 0;

    /// True for NaN too.
    static constexpr bool IsInstant(float seconds) { return !(seconds > InstantSeconds); }
    static constexpr Fade Starting(float now, float duration, float from, float to) { return {from, to, now, now + duration}; }

    /// A fade without a positive duration is over from its start on.
    constexpr bool IsOver(float now) const { return !(now < endTime); }
    /// Never passes the target, and is exactly the target once the fade is over.
    constexpr float ValueAt(float now) const {
        if (IsOver(now)) return to;
        if (now <= startTime) return from;
        auto progress = Clamp01(1 - (endTime - now) / (endTime - startTime));
        auto value = from + (to - from) * progress;
        return from < to ? std::min(value, to) : std::max(value, to);
    }
    bool operator==(const Fade&) const = default;
};

}
