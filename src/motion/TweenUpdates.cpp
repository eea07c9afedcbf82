/*
 * Moves colours, sounds and poses one frame closer to a goal, for callers that repeat the call
 * each frame. Each function reads the current state from the object, damps it towards the table's
 * goal and writes it back, so no state is kept between calls and the goal may change at any time.
 * The overloads with plain values build a small table and pass it on. The caller's table is
 * changed along the way: numbers are converted, and some functions set keys.
 */
#include "motion/TweenUpdates.h"
#include "motion/kinds/ObjectColours.h"
#include "motion/kinds/PoseProperty.h"
#include "motion/kinds/SoundLevels.h"

namespace game::Tweens {
namespace {

using namespace engine;

/// One frame of a damped approach that begins at rest.
struct Damping {
    /// Converts the table's numbers and reads its time, of which `share` counts.
    static Damping Of(TweenArgs& args, std::string_view timeKey = TweenText::Time, float share = 1) {
        // Must come before numbers are read as `float`, which is why the updates create their
        // damping before they read a goal.
        args.ConvertNumbers();
        auto time = args.Find(timeKey);
        // A time of 2 gives 2 * 0.05 = 0.1 seconds of smoothing. A table without a time gives
        // 0.05.
        return {time ? time->As<float>() * share * TweenDefaults::UpdateTimeFactor : TweenDefaults::UpdateTime};
    }

    // Treats each component on its own. Angles need `SmoothDampAngle` as `damp`, which takes the
    // short way round: from 350 to 10 it turns 20 degrees forward and not 340 back.
    template <class T> T Towards(const T& current, const T& goal, decltype(Mathf::SmoothDamp) damp = Mathf::SmoothDamp) const {
        auto step = [&](float from, float to) {
            // The speed reached is dropped after the call, so each frame starts from rest.
            float velocity = 0;
            return damp(from, to, velocity, smoothTime, Time::DeltaTime(), Mathf::Infinity);
        };
        return T::Each(step, current, goal);
    }

    float smoothTime;
};

/// Looking follows more briskly than the move whose time it shares.
constexpr float LookShareOfTime = 0.15f;

bool IsLocal(const TweenArgs& args) { return args.GetOr(TweenText::IsLocal, TweenDefaults::IsLocal); }

void Write(GameObject& target, const PoseProperty& property, const Vector3& value, bool isLocal) {
    property.write(target.GetTransform(), value, isLocal);
    // An object with a rigid body has the change passed on to the body as well, after the
    // transform has it.
    if (auto body = target.GetComponent<Rigidbody>()) property.moveBody(*body);
}

Ref<TweenArgs> TimedArgs(std::string_view key, const TweenArg& goal, float time) { return MakeArgs({key, goal, TweenText::Time, time}); }

}

void ColorUpdate(GameObject& target, const Ref<TweenArgs>& args) {
    auto damping = Damping::Of(*args);
    // Each child approaches the goal from its own current colour. This comes before the count
    // below, so children are updated even if the object itself has no colour.
    for (auto& child : ColouredChildren(target, *args)) ColorUpdate(*child, args);
    ObjectColours colours(target);
    if (colours.Count() > 0) colours.Set(0, damping.Towards(colours.Get(0), ReadColour(*args, colours.Get(0))));
}

void FadeUpdate(GameObject& target, const Ref<TweenArgs>& args) {
    // `ColorUpdate` knows opacity by the channel's key, so the value is copied there on each call
    // and follows later changes of the alpha entry.
    args->Set(TweenText::AlphaChannel, args->At(TweenText::Alpha));
    ColorUpdate(target, args);
}

void AudioUpdate(GameObject& target, const Ref<TweenArgs>& args) {
    auto damping = Damping::Of(*args);
    auto source = SoundLevels::FindSource(target, *args);
    if (!source) return Debug::LogError(TweenText::NoAudioSourceUpdateMessage);
    // Volume and pitch are damped together as one value, with the same smoothing time.
    SoundLevels::Write(*source, damping.Towards(SoundLevels::Of(*source), SoundLevels::ReadGoal(*args, *source)));
}

void RotateUpdate(GameObject& target, const Ref<TweenArgs>& args) {
    auto damping = Damping::Of(*args);
    // The same `IsLocal` answer must serve reading and writing, or angles relative to the parent
    // would be written as world angles.
    auto current = RotationProperty.read(target.GetTransform(), IsLocal(*args));
    auto next = damping.Towards(current, RotationProperty.ReadKey(*args, current), Mathf::SmoothDampAngle);
    Write(target, RotationProperty, next, IsLocal(*args));
}

void ScaleUpdate(GameObject& target, const Ref<TweenArgs>& args) {
    auto damping = Damping::Of(*args);
    auto current = target.GetTransform().LocalScale();
    // Works on the local scale and writes straight to the transform, without the rigid body step
    // of moves and turns.
    target.GetTransform().SetLocalScale(damping.Towards(current, ScaleProperty.ReadGoal(*args, current)));
}

void MoveUpdate(GameObject& target, const Ref<TweenArgs>& args) {
    auto damping = Damping::Of(*args);
    auto current = PositionProperty.read(target.GetTransform(), IsLocal(*args));
    auto next = damping.Towards(current, PositionProperty.ReadGoal(*args, current));
    if (args->GetOr(TweenText::FacePath, false))
        args->Set(TweenText::FacingTarget, WorldPoint(target.GetTransform(), next, IsLocal(*args)));
    // Comes before the write: the object still stands at its old place and so looks along the
    // coming move. Afterwards it would already be at the point it should face.
    if (args->Contains(TweenText::FacingTarget)) LookUpdate(target, args);
    Write(target, PositionProperty, next, IsLocal(*args));
}

void LookUpdate(GameObject& target, const Ref<TweenArgs>& args) {
    // A look time of its own counts in full. Otherwise the look takes a share of the move's time:
    // for 2 seconds, 2 * 0.15 * 0.05 = 0.015 seconds of smoothing against the move's 0.1.
    auto damping = args->Contains(TweenText::LookTime) ? Damping::Of(*args, TweenText::LookTime)
                                                       : Damping::Of(*args, TweenText::Time, LookShareOfTime);
    if (!args->Contains(TweenText::FacingTarget)) return Debug::LogError(TweenText::NoFacingTargetUpdateMessage);
    auto& transform = target.GetTransform();
    auto current = transform.EulerAngles();
    transform.SetEulerAngles(damping.Towards(current, AnglesFacingTarget(transform, *args), Mathf::SmoothDampAngle));
    // Runs after the damping, and gets the angles from before the turn so that those off the axis
    // can be kept.
    if (args->Contains(TweenText::Axis)) transform.SetEulerAngles(RestrictToAxis(*args, transform.EulerAngles(), current));
}

void ColorUpdate(GameObject& target, const Color& colour, float time) { ColorUpdate(target, TimedArgs(TweenText::Colour, colour, time)); }
void FadeUpdate(GameObject& target, float alpha, float time) { FadeUpdate(target, TimedArgs(TweenText::Alpha, alpha, time)); }
void AudioUpdate(GameObject& target, float volume, float pitch, float time) {
    AudioUpdate(target, MakeArgs({TweenText::Volume, volume, TweenText::Pitch, pitch, TweenText::Time, time}));
}
void RotateUpdate(GameObject& target, const Vector3& angles, float time) {
    RotateUpdate(target, TimedArgs(TweenText::Rotation, angles, time));
}
void ScaleUpdate(GameObject& target, const Vector3& scale, float time) { ScaleUpdate(target, TimedArgs(TweenText::Scale, scale, time)); }
void MoveUpdate(GameObject& target, const Vector3& position, float time) {
    MoveUpdate(target, TimedArgs(TweenText::Position, position, time));
}
void LookUpdate(GameObject& target, const Vector3& point, float time) {
    // Passes the time under the general key and not as a look time, so only the smaller share of
    // it counts here too.
    LookUpdate(target, TimedArgs(TweenText::FacingTarget, point, time));
}

}
