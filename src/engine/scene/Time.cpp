/*
 * Advances game time once per frame, then lets fixed steps catch up with it one by one. During a
 * step, `inFixedStep` switches the `Time` functions from frame values to step values.
 */
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include <algorithm>

namespace engine {

void Clock::BeginFrame(float seconds) {
    // The negated comparison turns NaN into 0 as well.
    if (!(seconds > 0)) seconds = 0;
    unscaledDeltaTime = seconds;
    unscaledTime += seconds;
    deltaTime = std::min(seconds, MaxDeltaTime) * timeScale;
    time += deltaTime;
    ++frameCount;
}

bool Clock::NextFixedStep() {
    // With `time` at 0.05 and steps of 0.02, calls reach 0.02 and 0.04, then return false; the
    // remaining 0.01 carries over to later frames.
    inFixedStep = fixedTime + fixedDeltaTime <= time;
    if (inFixedStep) fixedTime += fixedDeltaTime;
    return inFixedStep;
}

namespace Time {

static Clock& Current() { return World::Current().clock; }

double NowAsDouble() { return Current().inFixedStep ? Current().fixedTime : Current().time; }
float Now() { return float(NowAsDouble()); }
float DeltaTime() { return Current().inFixedStep ? Current().fixedDeltaTime : Current().deltaTime; }
float FixedDeltaTime() { return Current().fixedDeltaTime; }
float UnscaledNow() { return float(Current().unscaledTime); }
float UnscaledDeltaTime() { return Current().unscaledDeltaTime; }
int FrameCount() { return Current().frameCount; }
float TimeScale() { return Current().timeScale; }
void SetTimeScale(float scale) { Current().timeScale = scale > 0 ? std::min(scale, 100.0f) : 0; }

}

}
