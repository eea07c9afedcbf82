#pragma once
#include "api/kinds/ParameterKind.h"
#include "api/kinds/SourceKind.h"
#include <array>
#include <memory>

namespace game {

/// Which source changed which parameter by how much, per day: what screens show as the changes of the last day.
class DayAccount {
public:
    static constexpr std::uint32_t SecondsPerDay = 86400;

    /// Before an advance: chooses where its changes are noted. Live ticks and single seconds note nothing.
    void Begin(std::uint32_t seconds, bool isLiveTick, bool isHourStep);
    /// After each sub-step: only the last day of an advance counts.
    void SetRemaining(std::uint32_t seconds) { isOpen_ = current_ && seconds <= SecondsPerDay; }
    void Note(ParameterKind kind, SourceKind source, double change) {
        if (isOpen_) (*current_)[std::size_t(source)][std::size_t(kind)] += change;
    }
    void End(std::uint32_t seconds, bool isLiveTick, bool isHourStep);
    void Clear() { *this = {}; }

    /// Per day; 0 before the first recorded advance.
    double LastDay(ParameterKind kind, SourceKind source) const {
        return lastDay_ ? (*lastDay_)[std::size_t(source)][std::size_t(kind)] : 0;
    }
    bool HasLastDay() const { return lastDay_ != nullptr; }

private:
    /// By source: what one process changes lies together.
    using Series = std::array<std::array<double, ParameterKindCount>, SourceKindCount>;
    static void Scale(Series& series, double seconds);
    /// Made when it is first needed, then used again and again.
    static Series& Ensure(std::unique_ptr<Series>& series);

    std::unique_ptr<Series> advance_;      ///< of one long advance
    std::unique_ptr<Series> hours_;        ///< gathered over hour steps
    std::unique_ptr<Series> dayOfHours_;   ///< the last whole day of hour steps
    const Series* lastDay_ = nullptr;      ///< one of the above
    Series* current_ = nullptr;
    double hourSeconds_ = 0;
    bool isOpen_ = false;
};

}
