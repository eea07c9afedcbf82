#pragma once
#include "core/IActionScheduler.h"
#include "core/ServiceContainer.h"
#include "core/services/WorkerPool.h"
#include "engine/scene/Component.h"
#include <map>

namespace game {

/// Runs the due main-thread actions once a frame, ordered by due time, then by posting order.
/// Delays are in real time, so they also elapse while the time scale is 0.
class ActionScheduler final : public engine::Component, public IActionScheduler {
public:
    explicit ActionScheduler(ServiceContainer& context) : context_(context) {}

    void Post(Timing timing, Action action) override;
    void Post(Action action) override { ScheduleAfter(std::move(action), 0); }
    void ScheduleAfter(Action action, float seconds) override;
    bool IsMainThread() const override { return std::this_thread::get_id() == mainThread_; }

    void Update() override;
    /// Waits for the pool's jobs and runs the actions that they post. Actions that are not yet due are dropped.
    void OnDestroy() override;

private:
    using Queue = std::multimap<double, Action>;
    void Run(const Action& action) const noexcept;
    void RunDue(double elapsedSeconds);
    void PostToPool(Action action);

    ServiceContainer& context_;
    const std::thread::id mainThread_ = std::this_thread::get_id();
    std::mutex mutex_;
    Queue queue_;      ///< by due time
    double now_ = 0;   ///< real seconds, as of the latest pass
    WorkerPool pool_;
};

}
