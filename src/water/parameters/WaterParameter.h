#pragma once
#include "base/BoundedHistory.h"
#include "base/Ranges.h"
#include "water/life/AlgaeKind.h"
#include "water/parameters/WaterPreset.h"
#include "water/processes/ParameterChange.h"
#include <cmath>

namespace game {

/// One measured value of a body of water. What distinguishes the kinds are facts, not classes.
class WaterParameter {
public:
    /// Hourly samples of thirty days.
    static constexpr int HistoryCapacity = 720;

    explicit WaterParameter(ParameterKind kind = ParameterKind::None, WaterType water = WaterType::Fresh);

    ParameterKind Kind() const { return kind_; }
    double Value() const { return value_; }
    /// Stored as it is, without the limits, but for a trace of algae that always stays; something that is no number is ignored.
    void SetValue(double value) {
        if (std::isfinite(value)) value_ = IsAlgaeAmount(kind_) ? std::max(value, 1.0) : value;
    }
    const DoubleRange& Limits() const { return limits_; }
    /// For amounts whose upper end follows from the litres.
    void SetUpperLimit(double maximum) {
        limits_.maximum = maximum;
        value_ = std::min(value_, maximum);
    }

    /// Stays inside the limits; returns by how much the value really changed. A change that is no number changes nothing.
    double Apply(double amount, ChangeMode mode) {
        auto old = value_, wanted = mode == ChangeMode::Add ? old + amount : amount;
        value_ = limits_.Contains(wanted) ? wanted : Limited(wanted);
        return value_ - old;
    }

    const BoundedHistory<double>& History() const { return history_; }
    void RecordHistory() { history_.Add(value_); }
    /// What was saved of it. Samples that are no numbers are left out.
    void Restore(double value, std::span<const double> history);

private:
    /// Out of line: few changes lead beyond the limits.
    double Limited(double wanted) const;

    ParameterKind kind_;
    DoubleRange limits_;
    double value_;
    BoundedHistory<double> history_{HistoryCapacity};
};

}
