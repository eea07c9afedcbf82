#pragma once
#include <benchmark/benchmark.h>
#include <chrono>
#include <cstdio>
#include <string>

namespace game {

/// Measures the subject, then the plain way to do the same as often, and says how many times longer the subject took.
template <class Subject, class Plain>
void MeasureBeside(benchmark::State& state, const std::string& plainName, Subject&& subject, Plain&& plain) {
    using Clock = std::chrono::steady_clock;
    auto start = Clock::now();
    for (auto _ : state) {
        subject();
        benchmark::ClobberMemory();
    }
    auto between = Clock::now();
    for (auto left = state.iterations(); left > 0; --left) {
        plain();
        benchmark::ClobberMemory();
    }
    std::chrono::duration<double> own = between - start, other = Clock::now() - between;
    char times[32];
    std::snprintf(times, sizeof times, "%.1f times ", own / other);
    state.SetLabel(times + plainName);
}

}
