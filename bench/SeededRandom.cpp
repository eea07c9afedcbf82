#include "core/values/SeededRandom.h"
#include "Ratio.h"

using namespace game;

namespace {

constexpr int Draws = 1000;

/// The same arithmetic, written out where it is needed.
struct Bare {
    std::uint32_t x = 1, y = 362436069, z = 521288629, w = 88675123;
    std::uint32_t Next() {
        auto t = x ^ x << 11;
        x = y, y = z, z = w;
        return w = w ^ w >> 19 ^ t ^ t >> 8;
    }
};

void Words(benchmark::State& state) {
    SeededRandom random(1);
    Bare bare;
    MeasureBeside(
        state, "the bare arithmetic",
        [&] {
            for (int i = 0; i < Draws; ++i) benchmark::DoNotOptimize(random.NextUInt());
        },
        [&] {
            for (int i = 0; i < Draws; ++i) benchmark::DoNotOptimize(bare.Next());
        });
}
BENCHMARK(Words);

void Shares(benchmark::State& state) {
    SeededRandom random(1);
    Bare bare;
    MeasureBeside(
        state, "the bare arithmetic",
        [&] {
            for (int i = 0; i < Draws; ++i) benchmark::DoNotOptimize(random.NextFloat01());
        },
        [&] {
            for (int i = 0; i < Draws; ++i) benchmark::DoNotOptimize(float(bare.Next() & 0x7FFFFFFF) / 2147483648.0f);
        });
}
BENCHMARK(Shares);

void Ranges(benchmark::State& state) {
    SeededRandom random(1);
    Bare bare;
    MeasureBeside(
        state, "the bare arithmetic",
        [&] {
            for (int i = 0; i < Draws; ++i) benchmark::DoNotOptimize(random.Range(-50, 50));
        },
        [&] {
            for (int i = 0; i < Draws; ++i) benchmark::DoNotOptimize(int((bare.Next() & 0x7FFFFFFF) * 100ull >> 31) - 50);
        });
}
BENCHMARK(Ranges);

}
