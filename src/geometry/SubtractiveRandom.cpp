/*
 * Produces a repeatable sequence from a seed. The constructor fills and mixes a ring of 55
 * numbers; each draw then replaces one entry with its difference from another, and the ranged and
 * fractional draws are derived from that one step.
 */
#include "geometry/SubtractiveRandom.h"
#include "base/Errors.h"
#include <limits>

namespace game {
namespace {

constexpr std::int32_t Modulus = std::numeric_limits<std::int32_t>::max();
constexpr std::int32_t SeedConstant = 161803398;

/// Large seeds make the difference overflow. It wraps, and that is part of the sequence.
std::int32_t Subtract(std::int32_t a, std::int32_t b) {
    auto difference = std::int32_t(std::uint32_t(a) - std::uint32_t(b));
    // Brings a negative difference back into range: 3 − 5 gives −2 and becomes 2147483645.
    return difference < 0 ? difference + Modulus : difference;
}

}

SubtractiveRandom::SubtractiveRandom(std::int32_t seed) {
    // The smallest integer has no positive counterpart, so it shares the sequence of the largest.
    auto magnitude = seed == std::numeric_limits<std::int32_t>::min() ? Modulus : std::abs(seed);
    auto previous = SeedConstant - magnitude;
    std::int32_t current = 1;
    state_[Lag] = previous;
    for (int i = 1; i < Lag; ++i) {
        // 21 and 55 have no common factor, so the steps 21, 42, 8 and so on fill entries 1 to 54
        // once each.
        auto& entry = state_[21 * i % Lag];
        entry = current;
        current = Subtract(previous, current);
        previous = entry;
    }
    for (int pass = 0; pass < 4; ++pass) {
        // Works in place, so the order matters: from i = 25 on, the partner has already been
        // changed in this pass.
        for (int i = 1; i <= Lag; ++i) state_[i] = Subtract(state_[i], state_[1 + (i + 30) % Lag]);
    }
}

std::int32_t SubtractiveRandom::Next() {
    next_ = next_ % Lag + 1;
    lagged_ = lagged_ % Lag + 1;
    auto value = Subtract(state_[next_], state_[lagged_]);
    // Keeps `NextDouble` below 1.
    if (value == Modulus) --value;
    state_[next_] = value;
    return value;
}

std::int32_t SubtractiveRandom::Next(std::int32_t min, std::int32_t limit) {
    if (limit < min) throw ArgumentRangeError("The range of a random number ends before it begins.");
    // The span can exceed 32 bits, as from the smallest integer to the largest.
    auto span = std::int64_t(limit) - min;
    return std::int32_t(min + std::int64_t(NextDouble() * double(span)));
}

double SubtractiveRandom::NextDouble() { return Next() / double(Modulus); }

}
