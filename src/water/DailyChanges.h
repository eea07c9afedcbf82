#pragma once
#include "api/kinds/ParameterKind.h"
#include "api/kinds/SourceKind.h"
#include "water/AdvanceMode.h"
#include <array>
#include <memory>

namespace game {

/// The change per day of each parameter, by source. The screens show it as the changes of the last day.
class DailyChanges {
public:
    static constexpr std::uint32_t SecondsPerDay = 86400;

    /// Selects the series into which the coming advance is recorded. Live ticks and advances under two seconds are not recorded.
    void Begin(std::uint32_t seconds, AdvanceMode mode);
    /// Called before each step with the seconds left after it. Only the last day of an advance is recorded.
    void SetRemaining(std::uint32_t seconds) { isRecording_ = current_ && seconds <= SecondsPerDay; }
    void Record(ParameterKind kind, SourceKind source, double change) {
        if (isRecording_) (*current_)[std::size_t(source)][std::size_t(kind)] += change;
    }
    /// Scales the recorded changes to one day. Hour steps are published once they add up to a day.
    void End(std::uint32_t seconds, AdvanceMode mode);
    void Clear() { *this = {}; }

    /// Returns the change per day, or 0 before the first recorded advance.
    double PerDay(ParameterKind kind, SourceKind source) const {
        return lastDay_ ? (*lastDay_)[std::size_t(source)][std::size_t(kind)] : 0;
    }
    bool HasData() const { return lastDay_ != nullptr; }

private:
    /// Indexed by source first, so that the changes of one process are adjacent in memory.
    using Series = std::array<std::array<double, ParameterKindCount>, SourceKindCount>;
    static void Scale(Series& series, double seconds);
    /// Allocates the series on first use; it is reused afterwards.
    static Series& Ensure(std::unique_ptr<Series>& series);

    std::unique_ptr<Series> advance_;      ///< the latest normal advance
    std::unique_ptr<Series> hours_;        ///< accumulates the hour steps of the current day
    std::unique_ptr<Series> dayOfHours_;   ///< the last complete day of hour steps
    const Series* lastDay_ = nullptr;      ///< points to `advance_` or `dayOfHours_`
    Series* current_ = nullptr;
    double hourSeconds_ = 0;
    bool isRecording_ = false;
};

}
