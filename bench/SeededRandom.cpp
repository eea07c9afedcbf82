/*
 * Times SeededRandom's integers, floats and ranges beside the same kind of arithmetic on a bare
 * xorshift state. Each measured round makes a thousand draws, so that the cost of the timing loop
 * hardly counts, and both generators carry their state on from round to round.
 */
#include "core/values/SeededRandom.h"
#include "Ratio.h"

using namespace game;

namespace {

constexpr int Draws = 1000;

/// The baseline: the generator's arithmetic, written inline.
struct Baseline {
    std::uint32_t x = 1, y = 362436069, z = 521288629, w = 88675123;
    std::uint32_t Next() {
        auto t = x ^ x << 11;
        x = y;
        y = z;
        z = w;
        w = w ^ w >> 19 ^ t ^ t >> 8;
        return w;
    }
};

void RandomUInt(benchmark::State& state) {
    SeededRandom random(1);
    Baseline baseline;
    MeasureBeside(
        state, "the bare arithmetic",
        [&] {
            for (int i = 0; i < Draws; ++i) benchmark::DoNotOptimize(random.NextUInt());
        },
        [&] {
            for (int i = 0; i < Draws; ++i) benchmark::DoNotOptimize(baseline.Next());
        });
}
BENCHMARK(RandomUInt);

void RandomFloat(benchmark::State& state) {
    SeededRandom random(1);
    Baseline baseline;
    MeasureBeside(
        state, "the bare arithmetic",
        [&] {
            for (int i = 0; i < Draws; ++i) benchmark::DoNotOptimize(random.NextFloat01());
        },
        [&] {
            // The low 31 bits over 2^31. The largest value rounds up to 2^31 as a float, so 1
            // itself can come out.
            for (int i = 0; i < Draws; ++i) benchmark::DoNotOptimize(float(baseline.Next() & 0x7FFFFFFF) / 2147483648.0f);
        });
}
BENCHMARK(RandomFloat);

void RandomRange(benchmark::State& state) {
    SeededRandom random(1);
    Baseline baseline;
    MeasureBeside(
        state, "the bare arithmetic",
        [&] {
            for (int i = 0; i < Draws; ++i) benchmark::DoNotOptimize(random.Range(-50, 50));
        },
        [&] {
            // Scales 31 bits to 0..99 and shifts them to -50..49: 0x40000000 gives 50, then 0. The
            // product needs 64 bits.
            for (int i = 0; i < Draws; ++i) benchmark::DoNotOptimize(int((baseline.Next() & 0x7FFFFFFF) * 100ull >> 31) - 50);
        });
}
BENCHMARK(RandomRange);

}
