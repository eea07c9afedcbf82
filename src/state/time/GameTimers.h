#pragma once
#include "base/FunctionRef.h"
#include "core/values/Timestamp.h"
#include <optional>

namespace game {

/// The deadlines of a running game's regular work. Each operation returns whether the work is due, and if so sets its next deadline.
class GameTimers {
public:
    static constexpr std::chrono::milliseconds TickInterval{1000};
    /// In seconds of the engine's time.
    static constexpr double ShortSaveInterval = 30, LongSaveInterval = 600;

    /// The first tick is due at once.
    bool TakeTick(Timestamp now);
    /// A save is due after the long interval, and after the short one if a screen is open. The first call starts both.
    bool TakeSave(double now, FunctionRef<bool()> isScreenOpen);
    /// The first call starts the interval.
    bool TakePurge(double now, double interval);

private:
    std::optional<Timestamp> lastTick_;
    std::optional<double> lastSave_, lastPurge_;
};

}
