#pragma once

namespace game {

/// A proportional-integral-derivative controller for one axis. A negative gain throws `ArgumentRangeError` and changes nothing.
class PidController {
public:
    /// The bound of the output, and of its integral term.
    static constexpr float MaxOutput = 1000;

    PidController(float proportionalGain, float integralGain, float derivativeGain);

    /// `errorDelta` is the error's change since the last update. Returns 0 and changes nothing when no time has passed.
    float Update(float error, float errorDelta, float deltaTime);

    float GetProportionalGain() const { return proportionalGain_; }
    float GetIntegralGain() const { return integralGain_; }
    float GetDerivativeGain() const { return derivativeGain_; }
    void SetProportionalGain(float gain);
    /// Also clamps the integral to what the new gain allows.
    void SetIntegralGain(float gain);
    void SetDerivativeGain(float gain);

private:
    float integralLimit_ = 0;
    float integral_ = 0;
    float proportionalGain_ = 0;
    float integralGain_ = 0;
    float derivativeGain_ = 0;
};

}
