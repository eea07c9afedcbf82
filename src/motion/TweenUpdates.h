#pragma once
#include "engine/math/Color.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Time.h"
#include "motion/TweenArgs.h"

/// Follows a goal that may change, without a tween: each call moves a property one frame's worth of a damped approach.
/// The tables take the keys of the matching tweens, as they are written; the time says how lazily the property follows.
namespace game::Tweens {

/// Also updates the object's descendants, unless the table excludes them.
void ColorUpdate(engine::GameObject& target, const Ref<TweenArgs>& args);
void ColorUpdate(engine::GameObject& target, const engine::Color& colour, float time);
void FadeUpdate(engine::GameObject& target, const Ref<TweenArgs>& args);
void FadeUpdate(engine::GameObject& target, float alpha, float time);
void AudioUpdate(engine::GameObject& target, const Ref<TweenArgs>& args);
void AudioUpdate(engine::GameObject& target, float volume, float pitch, float time);
void RotateUpdate(engine::GameObject& target, const Ref<TweenArgs>& args);
void RotateUpdate(engine::GameObject& target, const engine::Vector3& angles, float time);
void ScaleUpdate(engine::GameObject& target, const Ref<TweenArgs>& args);
void ScaleUpdate(engine::GameObject& target, const engine::Vector3& scale, float time);
/// If the object is to face its path, the new world position is left in the table as the facing target.
void MoveUpdate(engine::GameObject& target, const Ref<TweenArgs>& args);
void MoveUpdate(engine::GameObject& target, const engine::Vector3& position, float time);
void LookUpdate(engine::GameObject& target, const Ref<TweenArgs>& args);
void LookUpdate(engine::GameObject& target, const engine::Vector3& point, float time);

/// Returns a number, vector or colour moved towards the goal by `speed` times the remaining way in a second.
template <class T> T Approach(const T& current, const T& goal, float speed) {
    return current + (goal - current) * speed * engine::Time::DeltaTime();
}

}
