/*
 * Keeps posted actions in one queue and runs them in the order of posting, with a flag that tells
 * which thread the running action seems to be on.
 */
#pragma once
#include "core/IActionScheduler.h"
#include <deque>

namespace game {

/// Simulates all threads on one: actions that don't run at once are queued until `RunAll`.
class QueuedScheduler final : public IActionScheduler {
public:
    using IActionScheduler::Post;
    void Post(Timing timing, Action action) override {
        if (timing == Timing::Here || (timing == Timing::MainThread && isMain_) || (timing == Timing::OffMainThread && !isMain_))
            return action();
        // Relies on the order of Timing: values up to MainThreadDelayed run as the main thread,
        // later ones off it.
        queue_.push_back({std::move(action), timing <= Timing::MainThreadDelayed});
    }
    void Post(Action action) override { queue_.push_back({std::move(action), true}); }
    // The delay is ignored, so the action just takes the next place in the queue.
    void ScheduleAfter(Action action, float) override { Post(std::move(action)); }
    bool IsMainThread() const override { return isMain_; }

    void RunAll() {
        // Actions may post more while they run; the same call runs those too.
        while (!queue_.empty()) {
            auto next = std::move(queue_.front());
            queue_.pop_front();
            isMain_ = next.isMain;
            next.action();
        }
        isMain_ = true;
    }

private:
    struct Posted {
        Action action;
        bool isMain;
    };
    std::deque<Posted> queue_;
    bool isMain_ = true;
};

}
