/*
 * Holds the less frequent paths of a parameter: its construction, limiting and restoring.
 */
#include "water/parameters/WaterParameter.h"
#include "water/parameters/ParameterFacts.h"

namespace game {

WaterParameter::WaterParameter(ParameterKind kind, WaterType water)
    : kind_(kind), limits_(FactsOf(kind).limits), value_(FactsOf(kind).TargetFor(PresetOf(water))) {}

// For a wanted value that isn't finite the current value is returned, so Apply reports a
// difference of 0.
double WaterParameter::Limited(double wanted) const { return std::isfinite(wanted) ? limits_.Clamp(wanted) : value_; }

void WaterParameter::Restore(double value, std::span<const double> history) {
    SetValue(value);
    history_.Clear();
    for (auto sample : history)
        if (std::isfinite(sample)) history_.Add(sample);
}

}
