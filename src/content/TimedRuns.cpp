#include "content/TimedRuns.h"
#include "api/IOperationQueue.h"
#include "content/tanks/BuiltInTankService.h"
#include "core/IActionScheduler.h"

namespace game {

static OperationStatus Enqueue(ServiceContainer& context, OperationSetup setup) {
    return context.Resolve<IOperationQueue>().CreateOperation(std::move(setup))->Enqueue();
}

OperationStatus TimedRuns::Reset(BuiltInTankService& tank, ServiceContainer& context) {
    tank.ResetProgress();
    auto run = [&context](IQueuedOperation& operation) {
        auto& scheduler = context.Resolve<IActionScheduler>();
        operation.ReportProgress(0);
        scheduler.ScheduleAfter([running = Ref(&operation)] { running->ReportProgress(0.1); }, 1);
        scheduler.ScheduleAfter([running = Ref(&operation)] { running->ReportProgress(1); }, 2);
        scheduler.ScheduleAfter([running = Ref(&operation)] { running->Finish(); }, 3);
    };
    return Enqueue(context, {.run = run, .done = [](IQueuedOperation&) {}});
}

OperationStatus TimedRuns::Wait(ServiceContainer& context, std::function<void()> done) {
    auto run = [&context](IQueuedOperation& operation) {
        context.Resolve<IActionScheduler>().ScheduleAfter([running = Ref(&operation)] { running->Finish(); }, 0.5f);
    };
    return Enqueue(context, {.run = run, .done = [done = std::move(done)](IQueuedOperation&) { done(); }});
}

}
