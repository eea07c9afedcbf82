#pragma once
#include "engine/math/Vector.h"
#include <cstdint>

namespace game {

/// Random numbers that a seed repeats. Models are rebuilt from stored seeds: what a seed gives must never change, nor the order of draws.
class SeededRandom {
public:
    /// Takes its seed from the time.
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
        return w_ = w_ ^ w_ >> 19 ^ t ^ t >> 8;
    }
    /// 0 to the largest integer.
    std::int32_t NextInt() { return NextUInt() & 0x7FFFFFFF; }
    /// 0 up to, but not including, the largest integer: fit to be a seed.
    std::int32_t NextNonNegative() {
        auto next = NextInt();
        while (next == 0x7FFFFFFF) next = NextInt();
        return next;
    }
    /// 0 up to, but not including, the limit.
    std::int32_t Next(std::int32_t limit) { return Range(0, limit); }
    /// From the minimum up to, but not including, the maximum; the minimum when they are the same.
    std::int32_t Range(std::int32_t minimum, std::int32_t maximum) {
        if (maximum < minimum) RefuseRange(minimum, maximum);
        auto span = std::uint64_t(std::int64_t(maximum) - minimum);
        return std::int32_t(minimum + std::int64_t(span * NextInt() >> 31));
    }
    /// 0 to 1, both included, in steps of 0.00001.
    float NextFloat01() { return float((100001 * std::uint64_t(NextInt()) >> 31) * 0.00001); }
    /// Draws a number for every 32 answers.
    bool NextBool() {
        if (bitsLeft_ == 0) {
            bits_ = NextUInt();
            bitsLeft_ = 32;
        }
        return bits_ >> (32 - bitsLeft_--) & 1;
    }
    /// Of length 1. The corners of the cube come up more often than its faces.
    engine::Vector3 NextDirection();

private:
    [[noreturn]] static void RefuseRange(std::int32_t minimum, std::int32_t maximum);

    std::int32_t seed_;
    std::uint32_t x_, y_, z_, w_;
    std::uint32_t bits_;
    int bitsLeft_;
};

}
