#pragma once
#include "api/kinds/WaterPreset.h"
#include "base/BoundedHistory.h"
#include "base/Ranges.h"
#include "water/life/AlgaeKind.h"
#include "water/processes/ParameterChange.h"
#include <cmath>

namespace game {

/// One measured value of a body of water, with its limits and history. The constants of each kind are in `ParameterTable`.
class WaterParameter {
public:
    /// Hourly samples of thirty days.
    static constexpr int HistoryCapacity = 720;

    explicit WaterParameter(ParameterKind kind = ParameterKind::None, WaterType water = WaterType::Fresh);

    ParameterKind Kind() const { return kind_; }
    double Value() const { return value_; }
    /// Sets the value without applying the limits, except that an algae amount stays at least 1. Ignores a value that isn't finite.
    void SetValue(double value) {
        if (std::isfinite(value)) value_ = IsAlgaeAmount(kind_) ? std::max(value, 1.0) : value;
    }
    const DoubleRange& Limits() const { return limits_; }
    /// Sets the upper limit and lowers the value to it. Used for amounts whose limit depends on the volume.
    void SetUpperLimit(double maximum) {
        limits_.maximum = maximum;
        value_ = std::min(value_, maximum);
    }

    /// Applies a change within the limits and returns the actual difference. Ignores a change that isn't finite.
    double Apply(double amount, ChangeMode mode) {
        auto old = value_, wanted = mode == ChangeMode::Add ? old + amount : amount;
        value_ = limits_.Contains(wanted) ? wanted : Limited(wanted);
        return value_ - old;
    }

    const BoundedHistory<double>& History() const { return history_; }
    void RecordHistory() { history_.Add(value_); }
    /// Replaces the value, as `SetValue` does, and the history. Samples that aren't finite are dropped.
    void Restore(double value, std::span<const double> history);

private:
    /// Not inline, because few changes exceed the limits.
    double Limited(double wanted) const;

    ParameterKind kind_;
    DoubleRange limits_;
    double value_;
    BoundedHistory<double> history_{HistoryCapacity};
};

}
