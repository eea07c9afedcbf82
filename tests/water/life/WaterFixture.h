#pragma once
#include "water/TestVessel.h"
#include <gtest/gtest.h>

namespace game {

/// A water body in a test vessel, with shortcuts for the tests of its processes.
struct WaterFixture {
    explicit WaterFixture(WaterType type, double litres = 100) : vessel(float(litres)), water(vessel, type) {}

    TestVessel vessel;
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
    /// Advances a minute and returns the change of the parameter.
    double Minute(ParameterKind kind) {
        auto before = (*this)[kind];
        water.Advance(60);
        return (*this)[kind] - before;
    }
};

}
