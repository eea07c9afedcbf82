#pragma once
#include "base/Numbers.h"
#include "water/processes/WaterProcess.h"

namespace game {

class TimedProcess;

/// The listener of a timed process, usually the record that started it.
class IProcessMonitor {
public:
    /// Called after each step in which the process ran, with the length of that step.
    virtual void OnProgress(TimedProcess& process, double hours) = 0;
    /// Called at the end of a period; `repeats` is true if another period follows.
    virtual void OnFinished(TimedProcess& process, bool repeats) = 0;
    /// Returns true to pause the process: it then changes nothing and counts no time.
    virtual bool IsHeld(TimedProcess& process) = 0;

protected:
    ~IProcessMonitor() = default;
};

/// Whether a timed process ends after its period or starts another.
enum class Repetition : std::uint8_t { Once, Repeated };

/// The duration of a timed process, and its progress.
struct ProcessPeriod {
    std::int32_t seconds = 1;
    bool repeats = false;
    std::int32_t elapsedSeconds = 0;   ///< within the current period; non-zero at the start when a process is resumed

    static std::int32_t SecondsOf(double hours) { return ToInteger<std::int32_t>(hours * 60 * 60); }
    /// Rounds, because a sum of steps may fall just short of a whole second.
    static std::int32_t ElapsedSecondsOf(double hours) { return ToInteger<std::int32_t>(RoundHalfEven(hours * 3600)); }
};

/// A treatment that runs for one period or repeatedly. It counts its seconds, notifies its monitor, and removes itself from the water
/// body when it is done. It does not run on live ticks.
class TimedProcess : public WaterProcess {
public:
    /// The monitor may be null; otherwise it must outlive the process.
    TimedProcess(const ProcessFacts& facts, const ProcessPeriod& period, IProcessMonitor* monitor)
        : WaterProcess(facts), period_(period), monitor_(monitor) {}
    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override;
    bool HasEnd() const override { return true; }
    void FinishStep(WaterBody& water, const WaterStep& step) override;

    const ProcessPeriod& Period() const { return period_; }

protected:
    /// Adds the changes of one step. Called only for steps in which the process runs.
    virtual void BuildChanges(WaterBody& water, const WaterStep& step, ChangeList& changes) = 0;
    bool IsPeriodStart() const { return period_.elapsedSeconds == 0; }
    /// Returns the hours of the step that lie within the period. The last step of a non-repeating process may be cut short.
    double HoursWithin(const WaterStep& step) const;

private:
    ProcessPeriod period_;
    IProcessMonitor* monitor_;
};

}
