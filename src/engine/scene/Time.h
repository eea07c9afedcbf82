#pragma once

namespace engine {

/// The times of the current frame, in seconds.
struct Clock {
    static constexpr float MaxDeltaTime = 1 / 3.0f;   ///< the most game time that one frame can add

    double time = 0;
    double fixedTime = 0;   ///< game time that the fixed steps have reached
    double unscaledTime = 0;
    float deltaTime = 0;
    float unscaledDeltaTime = 0;
    float fixedDeltaTime = 0.02f;
    float timeScale = 1;
    int frameCount = 0;
    bool inFixedStep = false;

    void BeginFrame(float seconds);
    /// Advances to the next fixed step; returns false when none is due.
    bool NextFixedStep();
};

/// The current world's clock as components read it. Inside a fixed step, game time is that of the step.
namespace Time {
/// Game time since the start.
float Now();
double NowAsDouble();
float DeltaTime();
float FixedDeltaTime();
/// Real time since the start, whatever the time scale is.
float UnscaledNow();
float UnscaledDeltaTime();
int FrameCount();

float TimeScale();
/// Clamped to 0 to 100; 0 freezes game time.
void SetTimeScale(float scale);
}

}
