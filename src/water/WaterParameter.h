#pragma once
#include "water/ParameterChange.h"
#include "base/Ranges.h"
#include <cmath>

namespace game {

/// One measured value of a body of water. What distinguishes the kinds are facts, not classes.
class WaterParameter {
public:
    WaterParameter() = default;
    explicit WaterParameter(ParameterKind kind, const DoubleRange& limits = ranges::NonNegative, double value = 0)
        : kind_(kind), limits_(limits), value_(value) {}

    ParameterKind Kind() const { return kind_; }
    double Value() const { return value_; }
    /// Stored as it is, without the limits; something that is no number is ignored.
    void SetValue(double value) {
        if (std::isfinite(value)) value_ = value;
    }
    const DoubleRange& Limits() const { return limits_; }

    /// Stays inside the limits; returns by how much the value really changed. A change that is no number changes nothing.
    double Apply(double amount, ChangeMode mode) {
        auto wanted = mode == ChangeMode::Add ? value_ + amount : amount;
        if (!std::isfinite(wanted)) return 0;
        auto old = value_;
        value_ = limits_.Clamp(wanted);
        return value_ - old;
    }

private:
    ParameterKind kind_ = ParameterKind::None;
    DoubleRange limits_ = ranges::NonNegative;
    double value_ = 0;
};

}
