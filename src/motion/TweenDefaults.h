#pragma once
#include "engine/math/Color.h"
#include "motion/Easing.h"

namespace game {

enum class TweenLoopType : std::int32_t { None, Loop, PingPong };
/// The axes of relative moves and turns.
enum class TweenSpace : std::int32_t { World, Self };
/// The material colour that a colour tween drives.
enum class TweenColourProperty : std::int32_t { BaseColour };

/// What holds where a tween's table says nothing.
namespace TweenDefaults {

inline constexpr float Time = 1;
inline constexpr float Delay = 0;
inline constexpr auto EaseType = TweenEaseType::ExpoOut;
inline constexpr auto Space = TweenSpace::Self;
inline constexpr auto ColourProperty = TweenColourProperty::BaseColour;
inline constexpr bool IsLocal = false;
inline constexpr bool RealTime = false;
inline constexpr float FaceLead = 0.05f;
inline constexpr engine::Vector3 Up = engine::Vector3::up;
inline constexpr engine::Color DrawColour = engine::Color::white;
/// Turns the time that an update is given into its smoothing time.
inline constexpr float UpdateTimeFactor = 0.05f;
/// The smoothing time of an update that is given none, in seconds.
inline constexpr float UpdateTime = 0.05f;

}

}
