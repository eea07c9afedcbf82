#pragma once
#include "core/values/Timestamp.h"
#include <optional>

namespace game {

class ServiceContainer;
struct ClockState;

/// The real time as one game sees it. Game time belongs to each tank.
class GameClock {
public:
    enum class ValueReset : std::uint8_t { Keep, Clear };

    /// Starts at the time of the TimestampProvider.
    explicit GameClock(ServiceContainer& context);

    Timestamp Now() const;
    /// The engine's time since the program started.
    double EngineSeconds() const;
    /// Returns Now and remembers it as the last seen time. While the computer's clock is behind that time, returns that time.
    Timestamp CurrentTime();

    /// When the game began.
    Timestamp StartTime() const { return startTime_; }
    Timestamp LastSeenTime() const { return lastSeenTime_; }
    /// Sets the last seen time to Now, even if that moves it back.
    void ResetLastSeen(ValueReset value);
    /// When the program last gained or lost the focus, if it ever has.
    std::optional<Timestamp> MarkTime() const { return markTime_; }
    void MarkNow() { markTime_ = Now(); }
    /// A number that saved games carry along. It is 0 in a new game.
    std::uint64_t ClockValue() const { return clockValue_; }

    ClockState ExportState() const;
    /// Keeps the start and the last seen time if they were not saved.
    void Restore(const ClockState& saved);

private:
    ServiceContainer& context_;
    Timestamp startTime_, lastSeenTime_;
    std::optional<Timestamp> markTime_;
    std::uint64_t clockValue_ = 0;
};

}
