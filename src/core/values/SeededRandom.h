#pragma once
#include "engine/math/Vector.h"
#include <cstdint>

namespace game {

/// A reproducible random number generator. Models are rebuilt from stored seeds, so neither the sequence nor the order of draws may change.
class SeededRandom {
public:
    /// Seeds from the system clock.
    SeededRandom();
    explicit SeededRandom(std::int32_t seed) { Seed(seed); }

    void Seed(std::int32_t seed) {
        seed_ = seed;
        x_ = std::uint32_t(seed) * 44 % 321331573 * 2143;
        y_ = 362436069;
        z_ = 521288629;
        w_ = 88675123;
        bitsLeft_ = 0;
    }
    std::int32_t GetSeed() const { return seed_; }

    std::uint32_t NextUInt() {
        auto t = x_ ^ x_ << 11;
        x_ = y_;
        y_ = z_;
        z_ = w_;
        w_ = w_ ^ w_ >> 19 ^ t ^ t >> 8;
        return w_;
    }
    /// Returns a value in [0, INT32_MAX].
    std::int32_t NextInt() { return NextUInt() & 0x7FFFFFFF; }
    /// Returns a value in [0, INT32_MAX), suitable as a seed.
    std::int32_t NextNonNegative() {
        auto next = NextInt();
        while (next == 0x7FFFFFFF) next = NextInt();
        return next;
    }
    /// Returns a value in [0, limit).
    std::int32_t Next(std::int32_t limit) { return Range(0, limit); }
    /// Returns a value in [minimum, maximum), or the minimum when both are equal. Throws ArgumentRangeError when maximum < minimum.
    std::int32_t Range(std::int32_t minimum, std::int32_t maximum) {
        if (maximum < minimum) ThrowInvalidRange(minimum, maximum);
        auto span = std::uint64_t(std::int64_t(maximum) - minimum);
        return std::int32_t(minimum + std::int64_t(span * NextInt() >> 31));
    }
    /// Returns a value in [0, 1], in steps of 0.00001.
    float NextFloat01() { return float((100001 * std::uint64_t(NextInt()) >> 31) * 0.00001); }
    /// Uses one draw for every 32 calls.
    bool NextBool() {
        if (bitsLeft_ == 0) {
            bits_ = NextUInt();
            bitsLeft_ = 32;
        }
        return bits_ >> (32 - bitsLeft_--) & 1;
    }
    /// Returns a unit vector. It is a normalized point in a cube, so diagonal directions are more likely.
    engine::Vector3 NextDirection();

private:
    [[noreturn]] static void ThrowInvalidRange(std::int32_t minimum, std::int32_t maximum);

    std::int32_t seed_;
    std::uint32_t x_, y_, z_, w_;
    std::uint32_t bits_;
    int bitsLeft_;
};

}
