#pragma once
#include <cstdint>

namespace engine {

/// A key or mouse button. It changes at most once a frame, so code that polls it sees every press and every release.
class ButtonState {
public:
    bool IsHeld() const { return held_; }
    bool WentDown() const { return changed_ && held_; }
    bool WentUp() const { return changed_ && !held_; }
    /// Whether it is held once the queue is empty.
    bool IsHeldAfterQueue() const { return held_ != (queuedChanges_ % 2 == 1); }

    /// Queues a press or a release. Repeating the latest one does nothing.
    void Feed(bool held) {
        if (held == IsHeldAfterQueue()) return;
        ++queuedChanges_;
        if (queuedChanges_ > MaxQueuedChanges) queuedChanges_ -= 2;
    }

    /// Applies the oldest queued change.
    void BeginFrame() {
        changed_ = queuedChanges_ > 0;
        if (!changed_) return;
        held_ = !held_;
        --queuedChanges_;
    }

private:
    /// A double click. Further presses during one long frame are dropped, not replayed afterwards.
    static constexpr int MaxQueuedChanges = 4;

    std::uint8_t queuedChanges_ = 0;
    bool held_ = false;
    bool changed_ = false;
};

}
