#pragma once
#include "engine/effects/Animator.h"

namespace game {

/// A point in the loop of an animator state. It is passed once a visit, unless it is armed again.
struct LoopPoint {
    enum class Reach : std::uint8_t { Beyond, AtOrBeyond };

    float time = 0;   ///< as a fraction of the loop
    bool isArmed = true;

    /// Returns whether the point is passed now, and disarms it then.
    bool Pass(float position, Reach reach = Reach::Beyond) {
        auto isReached = position > time || (reach == Reach::AtOrBeyond && position == time);
        if (!isReached || !isArmed) return false;
        isArmed = false;
        return true;
    }
};

/// Follows one visit of a state through its loops.
class LoopCounter {
public:
    void Begin() { loop_ = 0; }
    /// Returns whether another loop has begun since the last call.
    bool Advance(const engine::AnimatorStateInfo& state) {
        auto previous = std::exchange(loop_, int(state.normalizedTime));
        position_ = state.normalizedTime - float(loop_);
        return loop_ > previous;
    }
    /// In the present loop, from 0 to 1.
    float Position() const { return position_; }

private:
    int loop_ = 0;
    float position_ = 0;
};

}
