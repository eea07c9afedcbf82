#pragma once
#include "water/processes/ParameterChange.h"

namespace game {

class WaterBody;

/// Keep a change that was noted but not yet applied inside a bound.
namespace clip {
/// Stops a rise at the maximum.
void Above(const WaterBody& water, ParameterChange& change, double maximum);
/// Stops a fall at the minimum.
void Below(const WaterBody& water, ParameterChange& change, double minimum);
/// Turns the change toward the target and stops it there.
void AtTarget(const WaterBody& water, ParameterChange& change, double target);
}

}
