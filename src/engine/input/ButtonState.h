#pragma once

namespace engine {

/// A key or mouse button in the current frame.
class ButtonState {
public:
    bool IsHeld() const { return held_; }
    bool WentDown() const { return changed_ && held_; }
    bool WentUp() const { return changed_ && !held_; }
    bool HasChanged() const { return changed_; }

    void BeginFrame() { changed_ = false; }
    /// Twice in a frame takes the change back: no poll sees it.
    void Set(bool held) {
        if (held == held_) return;
        held_ = held;
        changed_ = !changed_;
    }

private:
    bool held_ = false;
    bool changed_ = false;
};

}
