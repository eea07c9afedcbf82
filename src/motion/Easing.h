#pragma once
#include <cstdint>
#include <span>
#include <string_view>

namespace game {

// clang-format off
enum class TweenEaseType : std::int32_t {
    QuadIn,    QuadOut,    QuadInOut,
    CubicIn,   CubicOut,   CubicInOut,
    QuartIn,   QuartOut,   QuartInOut,
    QuintIn,   QuintOut,   QuintInOut,
    SineIn,    SineOut,    SineInOut,
    ExpoIn,    ExpoOut,    ExpoInOut,
    CircIn,    CircOut,    CircInOut,
    Linear,    Spring,
    BounceIn,  BounceOut,  BounceInOut,
    BackIn,    BackOut,    BackInOut,
    ElasticIn, ElasticOut, ElasticInOut,
    Punch,   ///< marks punch tweens, which follow `PunchCurve`
};
// clang-format on

/// Returns the fraction of the way that is covered at a progress from 0 to 1. Some curves overshoot.
using EaseCurve = float (*)(float progress);

/// Returns null for `Punch` and for unknown codes.
EaseCurve ChooseEase(TweenEaseType type);
/// The names of the easings, in the order of their codes.
std::span<const std::string_view> EaseNames();

/// Swings around 0 and dies away; exactly 0 at both ends.
float PunchCurve(float amplitude, float progress);

}
