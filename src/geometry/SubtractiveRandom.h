#pragma once
#include <array>
#include <cstdint>

namespace game {

/// The subtractive lagged-Fibonacci generator behind breeding and generated models. Saved tanks hold only names and seeds, so
/// neither the sequence nor the order of draws may change. Every draw takes exactly one step.
class SubtractiveRandom {
public:
    /// A seed and its negative give the same sequence.
    explicit SubtractiveRandom(std::int32_t seed);

    /// Returns a value in [0, INT32_MAX).
    std::int32_t Next();
    /// Returns a value in [0, limit), or 0 for a limit of 0. Throws `ArgumentRangeError` for a negative limit.
    std::int32_t Next(std::int32_t limit) { return Next(0, limit); }
    /// Returns a value in [min, limit), or `min` when both are equal. Throws `ArgumentRangeError` when `limit` is the smaller.
    std::int32_t Next(std::int32_t min, std::int32_t limit);
    /// Returns a value in [0, 1).
    double NextDouble();

private:
    static constexpr int Lag = 55;

    /// Counted from 1; the first entry is unused.
    std::array<std::int32_t, Lag + 1> state_{};
    int next_ = 0;
    int lagged_ = 21;
};

}
