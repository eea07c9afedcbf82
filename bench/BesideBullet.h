#pragma once
#include "Allocations.h"
#include "Ratio.h"

namespace game {

/// Measures steps of ours beside those of the same bodies in bare Bullet, once both have settled. Returns how often ours have allocated.
template <class Ours, class Bare> long MeasureBesideBullet(benchmark::State& state, Ours& ours, Bare& bare, int settlingSteps) {
    for (int step = 0; step < settlingSteps; ++step) {
        ours.Step();
        bare.Step();
    }
    long allocated = 0;
    auto step = [&] {
        auto before = allocations;
        ours.Step();
        allocated += allocations - before;
    };
    MeasureBeside(state, "bare Bullet", step, [&] { bare.Step(); });
    return allocated;
}

}
