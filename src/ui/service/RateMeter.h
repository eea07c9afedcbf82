#pragma once

namespace game {

/// Turns frames into a rate, window by window.
class RateMeter {
public:
    explicit constexpr RateMeter(float window) : window_(window), remaining_(window) {}

    void Tick(float seconds) {
        ++ticks_;
        remaining_ -= seconds;
        if (remaining_ > 0) return;
        rate_ = float(ticks_) / (window_ - remaining_);
        ticks_ = 0;
        remaining_ = window_;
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
