#pragma once
#include "water/WaterProcess.h"
#include <vector>

namespace game {

class TimedProcess;

/// Follows a timed process: the treatment record that started it, a device.
class IProcessMonitor {
public:
    /// It has just run so many hours of its schedule.
    virtual void OnProgress(TimedProcess& process, double hours) = 0;
    /// It reached its end; `kept` tells whether it runs again.
    virtual void OnFinished(TimedProcess& process, bool kept) = 0;
    /// A held process changes nothing and counts no time.
    virtual bool IsHeld(TimedProcess& process) = 0;

protected:
    ~IProcessMonitor() = default;
};

/// A process that may end: it counts its seconds, tells its monitor, and leaves the water body when it is done.
class TimedProcess : public WaterProcess {
public:
    static constexpr std::int32_t Endless = -1;

    TimedProcess(const ProcessFacts& facts, IProcessMonitor* monitor) : WaterProcess(facts), monitor_(monitor) {}
    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override;
    void FinishStep(WaterBody& water, const WaterStep& step) override;

    std::int32_t DurationSeconds() const { return durationSeconds_; }
    std::int32_t ElapsedSeconds() const { return elapsedSeconds_; }

protected:
    /// What the process changes in a step in which it runs.
    virtual void BuildChanges(WaterBody& water, const WaterStep& step, ChangeList& changes) = 0;
    virtual bool RemoveWhenFinished() const { return true; }
    /// A new period from now on.
    void Schedule(std::int32_t seconds) {
        durationSeconds_ = seconds;
        elapsedSeconds_ = 0;
    }
    /// Where a process reports to whoever holds it as a member.
    IProcessMonitor* monitor_;

private:
    std::int32_t durationSeconds_ = Endless;
    std::int32_t elapsedSeconds_ = 0;
};

/// Changes its parameters at fixed rates: litres times the parameter's unit, per hour.
class RateProcess : public TimedProcess {
public:
    struct Rate {
        ParameterKind kind;
        double perHour;
    };
    using TimedProcess::TimedProcess;
    /// The rate that spreads an amount per litre over so many hours. Nothing without hours.
    static double RateOf(const WaterBody& water, double amount, double hours);
    /// What a rate adds per litre over so many hours. Nothing without water.
    static double AmountPerLitre(const WaterBody& water, double rate, double hours);

protected:
    void BuildChanges(WaterBody& water, const WaterStep& step, ChangeList& changes) override;
    std::vector<Rate> rates_;
};

/// Keep a change that was noted but not yet applied inside a bound.
namespace clip {
/// Stops a rise at the maximum.
void Above(const WaterBody& water, ParameterChange& change, double maximum);
/// Stops a fall at the minimum.
void Below(const WaterBody& water, ParameterChange& change, double minimum);
/// Turns the change toward the target and stops it there.
void AtTarget(const WaterBody& water, ParameterChange& change, double target);
inline void NoDecrease(ParameterChange& change) {
    if (change.amount < 0) change.amount = 0;
}
inline void NoIncrease(ParameterChange& change) {
    if (change.amount > 0) change.amount = 0;
}
}

}
