#pragma once
#include "core/ObservableValue.h"
#include "water/processes/TimedProcess.h"

namespace game {

class ScheduledItem;

/// A device that holds scheduled items: a dosing unit or a water changer.
class IScheduleOwner {
public:
    /// While this is false, all of the device's items are paused.
    virtual bool IsEnabled() const = 0;
    /// Called when an item that doesn't repeat has run to its end. The device takes it out.
    virtual void OnItemFinished(ScheduledItem& item) = 0;

protected:
    ~IScheduleOwner() = default;
};

/// A task of a device that runs in the water as a timed process: a dosing channel or a water changer's plan.
/// The item monitors its own process: its switches pause it, and its progress is kept here, where it is saved.
///
/// A `RunningItem` calls Start, and replaces the process by a new one on every SettingsChanged.
class ScheduledItem : public virtual Shared, protected IProcessMonitor {
public:
    /// Called by the device's AttachedItems; null when the item is taken out.
    void Attach(IScheduleOwner* owner) { owner_ = owner; }
    IScheduleOwner* Owner() const { return owner_; }

    /// The length of one period, in hours.
    double GetDuration() const { return duration_.Value(); }
    /// The hours that have run in the current period.
    double GetElapsed() const { return elapsed_.Value(); }
    bool IsEnabled() const { return enabled_.Value(); }
    IObservableProperty<double>& ObservableDuration() { return duration_; }
    IObservableProperty<double>& ObservableElapsed() { return elapsed_; }
    IObservableProperty<bool>& ObservableEnabled() { return enabled_; }

    void SetElapsed(double hours) { elapsed_.Set(hours); }
    /// Pauses or resumes the running process; the progress is kept.
    void SetEnabled(bool isEnabled) { enabled_.Set(isEnabled); }
    /// Returns true if the item or its device is switched off, or if it is in no device.
    bool IsPaused() const { return !owner_ || !owner_->IsEnabled() || !IsEnabled(); }

    /// Adds the item's process to the water, resumed at the elapsed time. Returns null if the item has nothing to do.
    /// The caller keeps the item alive for as long as the process is in the water.
    Ref<TimedProcess> Start(WaterBody& water) { return StartProcess(water, *this); }
    /// Raised after a change that a running process doesn't follow. Switching and progress don't raise it.
    Event<>& SettingsChanged() { return settingsChanged_; }

protected:
    ScheduledItem(double duration, double elapsed, bool isEnabled) : duration_(duration), elapsed_(elapsed), enabled_(isEnabled) {}

    virtual Ref<TimedProcess> StartProcess(WaterBody& water, IProcessMonitor& monitor) const = 0;
    /// The elapsed hours with which each further period begins.
    virtual double ElapsedAtRepeat() const { return 0; }
    /// Leaves the elapsed time alone and doesn't raise SettingsChanged.
    void StoreDuration(double hours) { duration_.Set(hours); }

private:
    void OnProgress(TimedProcess& process, double hours) override;
    void OnFinished(TimedProcess& process, bool repeats) override;
    bool IsHeld(TimedProcess&) override { return IsPaused(); }

    IScheduleOwner* owner_ = nullptr;
    ObservableValue<double> duration_, elapsed_;
    ObservableValue<bool> enabled_;
    Event<> settingsChanged_;
};

}
