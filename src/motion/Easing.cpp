/*
 * Computes the easing curves of tweens and finds them by their code. A table lists a name and a
 * curve for each code, many of them built from a few basic curves by mirroring and joining halves.
 * `ChooseEase` and `EaseNames` both read this table, so its order must stay that of
 * `TweenEaseType`. Punch tweens have no curve in it and use `PunchCurve`, which also takes an
 * amplitude.
 */
#include "motion/Easing.h"
#include "engine/math/Mathf.h"
#include <algorithm>
#include <array>
#include <cmath>

namespace game {
namespace {

using engine::Mathf::Clamp01;
using engine::Mathf::PI;

/// Runs the first curve in the first half of the time and of the way, and the second in the rest.
template <EaseCurve In, EaseCurve Out> float InOut(float t) { return t < 0.5f ? In(2 * t) / 2 : Out(2 * t - 1) / 2 + 0.5f; }
/// The curve backwards: an ease in becomes an ease out.
template <EaseCurve Curve> float Mirrored(float t) { return 1 - Curve(1 - t); }
template <EaseCurve In> float BothEnds(float t) { return InOut<In, Mirrored<In>>(t); }

// Multiplies by recursion at compile time: `Power<3>(t)` is t * t * t, so 0.5 gives 0.125.
template <int Exponent> float Power(float t) {
    if constexpr (Exponent == 1) return t;
    else return Power<Exponent - 1>(t) * t;
}

float SineIn(float t) { return 1 - std::cos(t * (PI / 2)); }
float SineOut(float t) { return std::sin(t * (PI / 2)); }
float SineInOut(float t) { return (1 - std::cos(PI * t)) / 2; }
// Starts at 2^-10, about 0.001, and not at exactly 0. It reaches exactly 1 at the end.
float ExpoIn(float t) { return std::exp2(10 * (t - 1)); }
float CircIn(float t) { return 1 - std::sqrt(1 - t * t); }
float Linear(float t) { return Clamp01(t); }

float Spring(float t) {
    // Beyond 1 the base of `pow` would be negative, which gives NaN with the exponent 2.2.
    t = Clamp01(t);
    return (std::sin(t * PI * (0.2f + 2.5f * t * t * t)) * std::pow(1 - t, 2.2f) + t) * (1 + 1.2f * (1 - t));
}

// Four parabolas of equal width factor, each raised so that it meets the next at 1. The first ends
// at t = 4/11 with 7.5625 * 16/121 = 1; the second spans 2/11 to each side of its middle, where
// 7.5625 * 4/121 + 0.75 is 1 again.
float BounceOut(float t) {
    auto bounce = [t](float middle, float lowest) { return 7.5625f * (t - middle) * (t - middle) + lowest; };
    if (t < 0.36363637f) return bounce(0, 0);
    if (t < 0.72727275f) return bounce(0.54545456f, 0.75f);
    if (t < 0.9090909090909091) return bounce(0.8181818f, 0.9375f);
    return bounce(0.95454544f, 0.984375f);
}

// Is negative while t is below pull / (pull + 1), about 0.63 for a pull of 1.70158, and reaches 1
// at t = 1 for any pull.
float PulledBack(float t, float pull) { return t * t * ((pull + 1) * t - pull); }
float BackIn(float t) { return PulledBack(t, 1.70158f); }
float FarBackIn(float t) { return PulledBack(t, 2.5949094f); }

/// A sine wave with a period of 0.3 of the run.
float Swing(float t) { return std::sin(t * 6.2831855f / 0.3f); }
// A quarter of the period 0.3. Shifted by it, the sine is at -1 where the swing is widest, so that
// `ElasticIn` approaches 1 at its end and `ElasticOut` starts near 0.
constexpr float QuarterSwing = 0.075f;
// The ends are returned as they are, since the formula misses 0 at the start by about 0.0005.
float ElasticIn(float t) { return t == 0 || t == 1 ? t : -std::exp2(10 * (t - 1)) * Swing(t - 1 - QuarterSwing); }
float ElasticOut(float t) { return t == 0 || t == 1 ? t : std::exp2(-10 * t) * Swing(t - QuarterSwing) + 1; }

struct Easing {
    std::string_view name;
    EaseCurve curve;
};

// clang-format off
/// In the order of the codes.
constexpr Easing Easings[] = {
    {"QuadIn",    Power<2>},            {"QuadOut",    Mirrored<Power<2>>}, {"QuadInOut",    BothEnds<Power<2>>},
    {"CubicIn",   Power<3>},            {"CubicOut",   Mirrored<Power<3>>}, {"CubicInOut",   BothEnds<Power<3>>},
    {"QuartIn",   Power<4>},            {"QuartOut",   Mirrored<Power<4>>}, {"QuartInOut",   BothEnds<Power<4>>},
    {"QuintIn",   Power<5>},            {"QuintOut",   Mirrored<Power<5>>}, {"QuintInOut",   BothEnds<Power<5>>},
    {"SineIn",    SineIn},              {"SineOut",    SineOut},            {"SineInOut",    SineInOut},
    {"ExpoIn",    ExpoIn},              {"ExpoOut",    Mirrored<ExpoIn>},   {"ExpoInOut",    BothEnds<ExpoIn>},
    {"CircIn",    CircIn},              {"CircOut",    Mirrored<CircIn>},   {"CircInOut",    BothEnds<CircIn>},
    {"Linear",    Linear},              {"Spring",     Spring},
    {"BounceIn",  Mirrored<BounceOut>}, {"BounceOut",  BounceOut},          {"BounceInOut",  InOut<Mirrored<BounceOut>, BounceOut>},
    {"BackIn",    BackIn},              {"BackOut",    Mirrored<BackIn>},   {"BackInOut",    BothEnds<FarBackIn>},
    {"ElasticIn", ElasticIn},           {"ElasticOut", ElasticOut},         {"ElasticInOut", InOut<ElasticIn, ElasticOut>},
    {"Punch",     nullptr},
};
// clang-format on
static_assert(std::size(Easings) == std::size_t(TweenEaseType::Punch) + 1);

}

// A negative code turns into a huge unsigned number, so the one comparison rejects it too. `Punch`
// passes the comparison and gets the null of its table entry.
EaseCurve ChooseEase(TweenEaseType type) { return std::size_t(type) < std::size(Easings) ? Easings[std::size_t(type)].curve : nullptr; }

std::span<const std::string_view> EaseNames() {
    // Must be static, because the returned span points into it.
    static constexpr auto names = [] {
        std::array<std::string_view, std::size(Easings)> all;
        std::ranges::transform(Easings, all.begin(), &Easing::name);
        return all;
    }();
    return names;
}

float PunchCurve(float amplitude, float progress) {
    // At progress 1 the sine isn't at a zero, as 1 / 0.3 is no whole number of periods; the test
    // makes the tween end exactly at rest.
    return progress == 0 || progress == 1 ? 0 : amplitude * std::exp2(-10 * progress) * Swing(progress);
}

}
