#include "state/progress/Deadline.h"
#include <algorithm>

namespace game {

void Deadline::Set(Timestamp due, Timestamp now) {
    due_ = due;
    lastSeen_ = now;
}

Timestamp::duration Deadline::TimeLeft(Timestamp now) {
    if (!due_) return {};
    if (now < lastSeen_) *due_ -= lastSeen_ - now;
    lastSeen_ = now;
    return std::max(*due_ - now, Timestamp::duration::zero());
}

void Deadline::Restore(std::int64_t stored, Timestamp now, Timestamp::duration longestWait, Timestamp::duration offset) {
    if (stored == 0) due_.reset();
    else Set(std::min(FromLocalDateTime(stored) - offset, now + longestWait), now);
}

}
