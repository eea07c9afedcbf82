/*
 * Tracks real time for one game and converts it to and from ClockState. CurrentTime never moves
 * the last seen time back, whereas ResetLastSeen and Restore can.
 */
#include "state/time/GameClock.h"
#include "core/values/TimestampProvider.h"
#include "engine/scene/Time.h"
#include "state/time/ClockState.h"

namespace game {

static std::optional<Timestamp> FromStored(std::int64_t time) { return time == 0 ? std::nullopt : std::optional(FromLocalDateTime(time)); }

// Relies on the declared order of the members: Now needs context_, and lastSeenTime_ copies
// startTime_.
GameClock::GameClock(ServiceContainer& context) : context_(context), startTime_(Now()), lastSeenTime_(startTime_) {}

Timestamp GameClock::Now() const { return context_.Resolve<TimestampProvider>().Now(); }

double GameClock::EngineSeconds() const { return engine::Time::NowAsDouble(); }

Timestamp GameClock::CurrentTime() {
    // If the last seen time is 12:00 and the computer's clock is set back to 11:00, this stays at
    // 12:00 until the clock has passed it.
    lastSeenTime_ = std::max(lastSeenTime_, Now());
    return lastSeenTime_;
}

void GameClock::ResetLastSeen(ValueReset value) {
    lastSeenTime_ = Now();
    if (value == ValueReset::Clear) clockValue_ = 0;
}

ClockState GameClock::ExportState() const {
    return {.startTime = ToLocalTime(startTime_),
            .lastSeenTime = ToLocalTime(lastSeenTime_),
            .markTime = markTime_ ? ToLocalTime(*markTime_) : 0,
            .clockValue = clockValue_};
}

void GameClock::Restore(const ClockState& saved) {
    startTime_ = FromStored(saved.startTime).value_or(startTime_);
    lastSeenTime_ = FromStored(saved.lastSeenTime).value_or(lastSeenTime_);
    // Unlike the two times above, a stored 0 clears the present mark.
    markTime_ = FromStored(saved.markTime);
    clockValue_ = saved.clockValue;
}

}
