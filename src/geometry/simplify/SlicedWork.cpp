/*
 * Runs queued loops step by step and remembers the stage and the number it has reached, so the
 * next `Continue` resumes there. A stage is called only after the loop before it has ended, and
 * can build on its results.
 */
#include "geometry/simplify/SlicedWork.h"
#include <chrono>

namespace game {

static constexpr int StepsPerReport = 256;

bool SlicedWork::Continue(const SimplifierSettings& settings) {
    using Clock = std::chrono::steady_clock;
    auto start = Clock::now();
    auto isTimeUsedUp = [&] { return settings.frameBudget > 0 && Clock::now() - start > std::chrono::milliseconds(settings.frameBudget); };

    for (;;) {
        while (next_ != loop_.end) {
            if (next_ % StepsPerReport == 0) {
                Report();
                if (settings.cancelRequested) return false;
            }
            loop_.step(next_);
            next_ += loop_.first < loop_.end ? 1 : -1;
            // The clock is read after the step, so even a tiny budget gets one step done per call.
            if (isTimeUsedUp()) return true;
        }
        if (nextStage_ == stages_.size()) return false;
        auto loop = stages_[nextStage_++]();
        if (!loop) return false;
        loop_ = std::move(*loop);
        next_ = loop_.first;
    }
}

void SlicedWork::Report() const {
    if (!callback_) return;
    auto done = float(std::abs(next_ - loop_.first));
    // counting up, the last step is the whole; counting down, that would be the number 0
    auto whole = loop_.first < loop_.end ? loop_.end - loop_.first - 1 : loop_.first - loop_.end;
    callback_(title_, loop_.message, whole > 0 ? done / float(whole) : 1);
}

}
