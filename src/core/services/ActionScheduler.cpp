/*
 * Sends each posted action one of three ways, depending on its timing and the calling thread: run
 * at once, queue for the main thread, or hand to the worker pool. Queued actions wait in a map
 * sorted by due time, which a pass empties up to a clock that it advances itself. The mutex guards
 * the queue and that clock but isn't held while an action runs, so an action may post others.
 */
#include "core/services/ActionScheduler.h"
#include "core/IErrorReporter.h"
#include "engine/scene/Time.h"

namespace game {

void ActionScheduler::Post(Timing timing, Action action) {
    switch (timing) {
        case Timing::MainThread: return IsMainThread() ? Run(action) : Post(std::move(action));
        case Timing::MainThreadDelayed: return Post(std::move(action));
        case Timing::Pool: return PostToPool(std::move(action));
        case Timing::OffMainThread: return IsMainThread() ? PostToPool(std::move(action)) : Run(action);
        case Timing::Here: return Run(action);
    }
    throw ArgumentError("There is no such timing.");
}

void ActionScheduler::ScheduleAfter(Action action, float seconds) {
    if (IsMainThread() && IsDestroyed()) return;   // no further pass will run
    std::lock_guard lock(mutex_);
    // A negative delay counts as 0. With now_ at 10.0, a delay of 0.5 is due at 10.5 and runs in
    // the first pass whose clock reaches that.
    queue_.emplace(now_ + (seconds > 0 ? seconds : 0), std::move(action));
}

void ActionScheduler::PostToPool(Action action) {
    if (IsMainThread() && IsDestroyed()) return Run(action);   // OnDestroy may already have waited for the pool
    pool_.Post([this, action = std::move(action)] { Run(action); });
}

void ActionScheduler::Update() { RunDue(engine::Time::UnscaledDeltaTime()); }

void ActionScheduler::RunDue(double elapsedSeconds) {
    Queue due;
    {
        std::lock_guard lock(mutex_);
        now_ += elapsedSeconds;
        while (!queue_.empty() && queue_.begin()->first <= now_) due.insert(due.end(), queue_.extract(queue_.begin()));
    }
    // Due actions were moved out of the queue first, so one that is posted from here waits for the
    // next pass.
    for (auto& [time, action] : due) Run(action);
}

void ActionScheduler::Run(const Action& action) const noexcept { ReportErrors(context_, typeid(ActionScheduler), action); }

void ActionScheduler::OnDestroy() {
    using namespace std::chrono_literals;
    while (!pool_.WaitUntilDone(1ms)) RunDue(0);
    // Runs what the last jobs posted after the loop's latest pass.
    RunDue(0);
    Queue dropped;   // destroyed after the lock is released: an action's captures may post from their destructors
    std::lock_guard lock(mutex_);
    dropped.swap(queue_);
}

}
