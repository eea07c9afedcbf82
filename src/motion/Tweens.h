#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/scene/GameObject.h"
#include "motion/TweenArgs.h"
#include "motion/TweenDefaults.h"
#include "motion/TweenText.h"

namespace game {

/// Starts tweens of one kind and method.
struct TweenLaunch {
    /// Changes the target and the working table before the launch.
    using Prepare = void (*)(engine::GameObject& target, TweenArgs& args);

    std::string_view kind;
    std::string_view method;
    Prepare prepare = nullptr;

    /// Works on a clean copy of the table. Throws `NullReferenceError` without a table.
    void operator()(engine::GameObject& target, const Ref<TweenArgs>& args) const;
};

/// A launch that takes a whole table, or just a goal and a time.
template <class Goal> struct TweenOperation {
    std::string_view goalKey;
    TweenLaunch launch;

    void operator()(engine::GameObject& target, const Ref<TweenArgs>& args) const { launch(target, args); }
    void operator()(engine::GameObject& target, const Goal& goal, float time) const {
        launch(target, MakeArgs({goalKey, goal, TweenText::Time, time}));
    }
};

/// A "from" operation puts the target into the given state at once, before any delay, and lets it glide back.
namespace Tweens {

using PoseOperation = TweenOperation<engine::Vector3>;

extern const PoseOperation MoveTo, MoveFrom, MoveBy, MoveAdd;
/// `ScaleBy` multiplies.
extern const PoseOperation ScaleTo, ScaleFrom, ScaleBy, ScaleAdd;
/// In degrees, but `RotateBy` counts whole turns.
extern const PoseOperation RotateTo, RotateFrom, RotateBy, RotateAdd;
/// The goal is a point in the world.
extern const PoseOperation LookTo, LookFrom;
/// Random offsets up to the amount, which die away.
extern const PoseOperation ShakePosition, ShakeRotation, ShakeScale;
/// A swing that dies away.
extern const PoseOperation PunchPosition, PunchRotation, PunchScale;

// The operations from here on are linear unless the table names an easing.

/// The target's descendants get tweens too, unless the table excludes them. Theirs send callbacks only in the "to" operations.
extern const TweenOperation<engine::Color> ColorTo, ColorFrom;
/// Change the alpha alone, also of the descendants, unless the table excludes them.
extern const TweenOperation<float> FadeTo, FadeFrom;

void AudioTo(engine::GameObject& target, const Ref<TweenArgs>& args);
void AudioTo(engine::GameObject& target, float volume, float pitch, float time);
void AudioFrom(engine::GameObject& target, const Ref<TweenArgs>& args);
void AudioFrom(engine::GameObject& target, float volume, float pitch, float time);

/// Hands a number, vector, rectangle or colour between `From` and `To` to the update callback. Logs an error without these three.
void TweenValue(engine::GameObject& target, const Ref<TweenArgs>& args);

/// Adds an audio source to a target that has none.
void PlaySoundOnce(engine::GameObject& target, const Ref<TweenArgs>& args);
void PlaySoundOnce(engine::GameObject& target, const Ref<engine::AudioClip>& clip, float delay);

/// Starts a tween that moves nothing.
void Prime(engine::GameObject& target);

}

}
