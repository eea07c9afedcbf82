#pragma once
#include "engine/math/Mathf.h"

namespace game {

/// An oscillator whose speed follows its input slowly. Its phase sinks back to 0 when it nearly stands still.
struct FinFlutter {
    /// The fraction of the gap to its input that a smoothed value closes in each call.
    static constexpr float Smoothing = 0.05f;

    float speed = 0;
    float phase = 0;   ///< radians

    bool operator==(const FinFlutter&) const = default;

    void Advance(float wantedSpeed, float seconds) {
        constexpr float fullTurn = 2 * engine::Mathf::PI;
        speed += (wantedSpeed - speed) * Smoothing;
        phase += seconds * speed * 10;
        if (phase > fullTurn) phase -= fullTurn;
        if (speed < 0.1f) phase *= 0.95f;
    }
};

}
