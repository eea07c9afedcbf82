#pragma once
#include <chrono>
#include <cstdint>

namespace game {

/// A moment, to a ten-millionth of a second, the same everywhere.
using Timestamp = std::chrono::sys_time<std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>>;

inline double SecondsBetween(Timestamp from, Timestamp to) { return std::chrono::duration<double>(to - from).count(); }

// Stored times count such ticks from the start of the year 1 in the low 62 bits; the top bits say whose clock was read.

/// What this computer's clock and calendar show then, marked as local.
std::int64_t ToLocalTime(Timestamp time);
/// Reads a stored time: one marked as local by this computer's clock, any other as it stands.
Timestamp FromLocalDateTime(std::int64_t stored);
/// Takes a stored time as universal, whatever its mark says.
Timestamp FromUtcDateTime(std::int64_t stored);

}
