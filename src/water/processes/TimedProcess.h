#pragma once
#include "base/Numbers.h"
#include "water/processes/WaterProcess.h"

namespace game {

class TimedProcess;

/// Follows a timed process: the record that started it.
class IProcessMonitor {
public:
    /// It has just run so many hours of its period.
    virtual void OnProgress(TimedProcess& process, double hours) = 0;
    /// Its period is over; `kept` tells whether another one follows.
    virtual void OnFinished(TimedProcess& process, bool kept) = 0;
    /// A held process changes nothing and counts no time.
    virtual bool IsHeld(TimedProcess& process) = 0;

protected:
    ~IProcessMonitor() = default;
};

/// When a timed process ends, or begins again.
struct ProcessPeriod {
    std::int32_t seconds = 1;
    bool repeats = false;
    std::int32_t elapsedSeconds = 0;   ///< of the first period, when it goes on after a pause

    static std::int32_t SecondsOf(double hours) { return ToInteger<std::int32_t>(hours * 60 * 60); }
};

/// A treatment that lasts a while, once or again and again: it counts its seconds, tells its monitor, and leaves the water body when it
/// is done. While the water only settles, it waits.
class TimedProcess : public WaterProcess {
public:
    /// The monitor may be absent; otherwise it outlives the process.
    TimedProcess(const ProcessFacts& facts, const ProcessPeriod& period, IProcessMonitor* monitor)
        : WaterProcess(facts), period_(period), monitor_(monitor) {}
    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override;
    bool HasEnd() const override { return true; }
    void FinishStep(WaterBody& water, const WaterStep& step) override;

    const ProcessPeriod& Period() const { return period_; }

protected:
    /// What the process changes in a step in which it runs.
    virtual void BuildChanges(WaterBody& water, const WaterStep& step, ChangeList& changes) = 0;
    bool IsPeriodStart() const { return period_.elapsedSeconds == 0; }
    /// The part of a step that lies within the period: where no other period follows, the last step may reach beyond its end.
    double HoursWithin(const WaterStep& step) const;

private:
    ProcessPeriod period_;
    IProcessMonitor* monitor_;
};

}
