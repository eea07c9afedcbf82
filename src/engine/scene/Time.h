#pragma once

namespace engine {

/// Where the running frame stands in time. All in seconds.
struct Clock {
    static constexpr float LongestFrame = 1 / 3.0f;   ///< game time never moves on by more, however late a frame comes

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
    /// Goes on to the next fixed step, if one is due.
    bool NextFixedStep();
};

/// The current world's clock as components read it. Inside a fixed step, game time is that of the step.
namespace Time {
/// Since the start.
float Now();
double NowAsDouble();
float DeltaTime();
float FixedDeltaTime();
/// Real time since the start, whatever the time scale is.
float UnscaledNow();
float UnscaledDeltaTime();
int FrameCount();

float TimeScale();
/// 0 holds the game; at most 100.
void SetTimeScale(float scale);
}

}
