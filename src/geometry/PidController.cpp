/*
 * Turns an error into a bounded correction from its size, its running sum and its rate of change.
 * The sum carries over between updates, and its limit follows the integral gain.
 */
#include "geometry/PidController.h"
#include "base/Errors.h"
#include "engine/math/Mathf.h"

namespace game {
namespace Mathf = engine::Mathf;

namespace {

float CheckedGain(float gain, const char* name) {
    if (gain < 0) throw ArgumentRangeError(std::string("The ") + name + " gain must not be negative.");
    return gain;
}

}

PidController::PidController(float proportionalGain, float integralGain, float derivativeGain) {
    SetProportionalGain(proportionalGain);
    SetIntegralGain(integralGain);
    SetDerivativeGain(derivativeGain);
}

float PidController::Update(float error, float errorDelta, float deltaTime) {
    // Also keeps the division by `deltaTime` below defined.
    if (deltaTime <= 0) return 0;
    integral_ = Mathf::Clamp(error * deltaTime + integral_, -integralLimit_, integralLimit_);
    auto output = integral_ * integralGain_ + error * proportionalGain_ + errorDelta / deltaTime * derivativeGain_;
    return Mathf::Clamp(output, -MaxOutput, MaxOutput);
}

void PidController::SetProportionalGain(float gain) { proportionalGain_ = CheckedGain(gain, "proportional"); }

void PidController::SetIntegralGain(float gain) {
    integralGain_ = CheckedGain(gain, "integral");
    // A gain of 4 limits the integral to 250, so its term stays within 1000. A gain of 0 needs no
    // limit, and would divide by zero.
    integralLimit_ = gain > 0 ? MaxOutput / gain : Mathf::Infinity;
    integral_ = Mathf::Clamp(integral_, -integralLimit_, integralLimit_);
}

void PidController::SetDerivativeGain(float gain) { derivativeGain_ = CheckedGain(gain, "derivative"); }

}
