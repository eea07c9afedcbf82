#pragma once
#include "api/ParameterKind.h"
#include "base/Ranges.h"

namespace game {

/// What a living thing needs of one parameter of its water.
struct Requirement {
    /// How much better the thing does in an hour at this value of the parameter; below 0 it does worse.
    using Rate = double (*)(const Requirement&, double value);

    ParameterKind kind = ParameterKind::None;
    DoubleRange preferred = DoubleRange::None;   ///< none: as the water's other inhabitants like it
    DoubleRange tolerated = DoubleRange::None;
    Rate rate = nullptr;

    double Evaluate(double value) const { return rate ? rate(*this, value) : 0; }
};

}
