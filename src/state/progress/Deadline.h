#pragma once
#include "core/values/Timestamp.h"
#include <optional>

namespace game {

/// A point in real time that is waited for. Setting the computer's clock back never makes the wait longer than it was.
class Deadline {
public:
    bool IsSet() const { return due_.has_value(); }
    const std::optional<Timestamp>& Due() const { return due_; }
    void Set(Timestamp due, Timestamp now);
    /// Returns 0 once it has passed, and while it isn't set. If the clock has gone back since the last call, so does the deadline.
    Timestamp::duration TimeLeft(Timestamp now);

    /// Returns a stored local time, or 0 while it isn't set.
    std::int64_t ToStored() const { return due_ ? ToLocalTime(*due_) : 0; }
    /// Leaves at most `longestWait`: the clock may have been set back since the time was stored.
    void Restore(std::int64_t stored, Timestamp now, Timestamp::duration longestWait);

private:
    std::optional<Timestamp> due_;
    Timestamp lastSeen_{};
};

}
