#include "core/values/TimestampProvider.h"
#include <algorithm>

namespace game {

Timestamp TimestampProvider::Now() const { return std::chrono::floor<Timestamp::duration>(std::chrono::system_clock::now()); }

Timestamp TimestampProvider::NowWithDelta() {
    auto now = Now();
    // whoever sets the clock back gets a frame without length, not a negative one
    if (lastFrame_ != Timestamp()) frameDelta_ = std::max(0.0f, float(SecondsBetween(lastFrame_, now)));
    return lastFrame_ = now;
}

}
