#pragma once
#include "water/Bowl.h"
#include <gtest/gtest.h>

namespace game {

/// Water for the tests of what lives in it: a hundred litres in which time passes by the minute.
struct LivingWater {
    explicit LivingWater(WaterType type, double litres = 100) : bowl(float(litres)), water(bowl, type) {}

    Bowl bowl;
    WaterBody water;

    WaterInputs& Inputs() { return water.Inputs(); }
    double operator[](ParameterKind kind) const { return water.Value(kind); }
    void Set(ParameterKind kind, double value) { water.Parameter(kind).SetValue(value); }
    template <class P, class... A> Ref<P> Add(A&&... arguments) {
        auto process = New<P>(std::forward<A>(arguments)...);
        water.AddProcess(process);
        return process;
    }
    void Days(int days) { water.Advance(std::uint32_t(days) * 86400); }
    /// By how much a minute changes a value.
    double Minute(ParameterKind kind) {
        auto before = (*this)[kind];
        water.Advance(60);
        return (*this)[kind] - before;
    }
};

}
