#include "core/values/TimestampProvider.h"
#include <algorithm>

namespace game {

Timestamp TimestampProvider::Now() const { return std::chrono::floor<Timestamp::duration>(std::chrono::system_clock::now()); }

Timestamp TimestampProvider::NowWithDelta() {
    auto now = Now();
    // setting the clock back gives a delta of 0, not a negative one
    if (lastFrame_ != Timestamp()) frameDelta_ = std::max(0.0f, float(SecondsBetween(lastFrame_, now)));
    lastFrame_ = now;
    return now;
}

}
