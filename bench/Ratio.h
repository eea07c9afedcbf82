#pragma once
#include <benchmark/benchmark.h>
#include <chrono>
#include <cstdio>
#include <string>

namespace game {

/// Says how many times longer the subject took than the plain way.
inline void SetRatio(benchmark::State& state, std::chrono::duration<double> subject, std::chrono::duration<double> plain,
                     const std::string& plainName) {
    char times[32];
    std::snprintf(times, sizeof times, "%.1f times ", subject / plain);
    state.SetLabel(times + plainName);
}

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
    SetRatio(state, between - start, Clock::now() - between, plainName);
}

}
