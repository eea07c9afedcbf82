#pragma once

namespace game {

/// Turns frames into a rate, window by window.
class RateMeter {
public:
    explicit constexpr RateMeter(float window) : window_(window), remaining_(window) {}

    /// Returns the number of ticks in the present window, with this one.
    int Tick(float seconds) {
        auto count = ++ticks_;
        remaining_ -= seconds;
        if (remaining_ > 0) return count;
        rate_ = float(ticks_) / (window_ - remaining_);
        ticks_ = 0;
        remaining_ = window_;
        return count;
    }
    /// Ticks a second during the last whole window; -1 until one has passed.
    float Rate() const { return rate_; }

private:
    float window_;
    float remaining_;
    int ticks_ = 0;
    float rate_ = -1;
};

}
