#pragma once
#include "api/kinds/TimeSpanKind.h"
#include <functional>
#include <optional>

namespace game {

class TankEquipment;

/// Advances a tank by one span whenever an interval of the engine's time has passed.
class AutoAdvanceTimer {
public:
    AutoAdvanceTimer() = default;
    AutoAdvanceTimer(double interval, TimeSpanKind spanKind) : interval(interval), spanKind(spanKind) {}

    /// Called every frame with the engine's time. Advances at most one span, however late the call is.
    /// `afterAdvance` may be empty; it also runs if the advance is refused.
    void Tick(double now, TankEquipment& equipment, std::function<void()> afterAdvance = {});
    /// Returns nothing while the timer is off, and before its first tick.
    std::optional<double> Due() const { return due_; }

    double interval = 0;   ///< in seconds; the timer is off unless it is positive
    TimeSpanKind spanKind = TimeSpanKind::HourStep;

private:
    std::optional<double> due_;
};

}
