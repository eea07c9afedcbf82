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

    /// Returns a stored local time, or 0 while it isn't set. ToStored adds `offset` to the time, and Restore subtracts it.
    std::int64_t ToStored(Timestamp::duration offset = {}) const { return due_ ? ToLocalTime(*due_ + offset) : 0; }
    /// Leaves at most `longestWait`: the clock may have been set back since the time was stored.
    void Restore(std::int64_t stored, Timestamp now, Timestamp::duration longestWait, Timestamp::duration offset = {});

private:
    std::optional<Timestamp> due_;
    Timestamp lastSeen_{};
};

}
