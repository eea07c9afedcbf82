/*
 * Follows a long task by polling it. `Start` covers the screen and schedules a `Poll`; each poll
 * either ends the task or schedules a copy of itself, so no more than one is pending per task.
 */
#include "scenes/game/ProgressPoller.h"
#include "api/IQueuedOperation.h"
#include "core/ServiceContainer.h"
#include "core/services/ActionScheduler.h"
#include "core/services/ErrorReporter.h"

namespace game::ProgressPoller {

namespace {

struct Poll {
    void Schedule() const { context.Resolve<IActionScheduler>().ScheduleAfter(*this, IntervalSeconds); }

    // A task that becomes ready after 1.2 seconds is noticed by the third poll, at about 1.5
    // seconds. Returning without `Schedule` is what ends the chain.
    void Step() const {
        if (task.isReady()) {
            operation->Finish();
            return task.reveal();
        }
        if (auto progress = task.getProgress ? task.getProgress() : std::nullopt) operation->ReportProgress(*progress);
        Schedule();
    }

    void operator()() const {
        bool hasRun = false;
        // The flag is set only when `Step` returns normally, so it also tells of an error in
        // `reveal`, which runs after `Finish`.
        ReportErrors(context, typeid(Poll), [&] {
            Step();
            hasRun = true;
        });
        if (!hasRun) operation->Cancel();   // otherwise it would keep the screen for ever
    }

    ServiceContainer& context;
    SceneTransition task;
    Ref<IQueuedOperation> operation;
};

}

void Start(ServiceContainer& context, SceneTransition task, const Ref<IQueuedOperation>& operation) {
    // Runs before anything is scheduled and outside the error handling of the polls: if it throws,
    // the caller gets the exception and the operation is neither finished nor cancelled here.
    task.cover();
    Poll{context, std::move(task), operation}.Schedule();
}

}
