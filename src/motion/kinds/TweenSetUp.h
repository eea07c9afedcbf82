#pragma once
#include "engine/physics/Rigidbody.h"
#include "engine/scene/GameObject.h"
#include "motion/TweenSettings.h"
#include <functional>

namespace game {

/// What the set-up of a kind is given. The object and the table outlive the steps that it returns.
struct TweenSetUp {
    engine::GameObject& object;
    Ref<engine::Rigidbody> body;   ///< empty for an object without one
    TweenArgs& args;
    TweenSettings& settings;

    /// If the table gives a speed, sets the time to what the distance takes.
    void TimeBySpeed(float distance) const;
};

/// What a tween does to its object.
struct TweenSteps {
    /// Writes the state for a progress from 0 to 1. Empty when the set-up has failed.
    std::function<void(float progress)> apply;
    /// Runs at the start of every run, if there is one.
    std::function<void()> begin = {};
    /// What the steps write to besides their object, if anything. The tween ends when it is destroyed.
    Ref<engine::Component> subject = {};
};

/// Returns the value at that progress: exactly the start at 0 and the end at 1, whatever the curve does there.
template <class T> T Eased(const T& start, const T& end, EaseCurve ease, float progress) {
    if (progress == 0) return start;
    if (progress == 1) return end;
    return start + (end - start) * ease(progress);
}

/// Reads the start and the end by the settings' kind and method. An unknown pair of them has no steps.
TweenSteps SetUpTargets(const TweenSetUp& setUp);

}
