#pragma once
#include "core/IActionScheduler.h"
#include "core/ServiceContainer.h"
#include "core/services/WorkerPool.h"
#include "engine/scene/Component.h"
#include <map>

namespace game {

/// Runs what is due for the main thread once a frame, in the order of its due time, then of its posting.
/// Delays are real time, so they pass while the game is held.
class ActionScheduler final : public engine::Component, public IActionScheduler {
public:
    explicit ActionScheduler(ServiceContainer& context) : context_(context) {}

    void Post(Timing timing, Action action) override;
    void Post(Action action) override { ScheduleAfter(std::move(action), 0); }
    void ScheduleAfter(Action action, float seconds) override;
    bool IsMainThread() const override { return std::this_thread::get_id() == mainThread_; }

    void Update() override;
    /// Waits for the pool, and runs what it still posts. What waits for a later time is dropped.
    void OnDestroy() override;

private:
    using Queue = std::multimap<double, Action>;
    void Run(const Action& action) const noexcept;
    void RunDue(double passed);
    void PostToPool(Action action);

    ServiceContainer& context_;
    const std::thread::id mainThread_ = std::this_thread::get_id();
    std::mutex mutex_;
    Queue queue_;      ///< by due time
    double now_ = 0;   ///< at the latest pass
    WorkerPool pool_;
};

}
