#pragma once
#include <chrono>
#include <cstdint>

namespace game {

/// A point in time in UTC, in ticks of 100 ns.
using Timestamp = std::chrono::sys_time<std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>>;

inline double SecondsBetween(Timestamp from, Timestamp to) { return std::chrono::duration<double>(to - from).count(); }

// A stored time has the ticks since the start of the year 1 in its low 62 bits. The top bits mark it as local or UTC.

/// Returns the stored form of the time in this computer's time zone, marked as local.
std::int64_t ToLocalTime(Timestamp time);
/// Reads a stored time: in this computer's time zone when it is marked as local, otherwise as UTC.
Timestamp FromLocalDateTime(std::int64_t stored);
/// Reads a stored time as UTC, ignoring its marks.
Timestamp FromUtcDateTime(std::int64_t stored);

}
