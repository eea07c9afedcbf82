/*
 * Turns a loose table into typed settings, once for each tween. Choices pass through `ReadChoice`,
 * which brings an enumeration, a number or a name down to one code and checks its range. Entries
 * that are absent take their defaults silently, unknown choices with a warning.
 */
#include "motion/TweenSettings.h"
#include "engine/system/Debug.h"
#include "motion/TweenText.h"
#include <algorithm>

namespace game {
namespace {

// In the order of the codes.
constexpr std::string_view ColourPropertyNames[] = {"baseColour"};
constexpr std::string_view LoopNames[] = {"None", "Loop", "PingPong"};
constexpr std::string_view SpaceNames[] = {"World", "Self"};

void WarnOfUnknown(std::string_view key) { engine::Debug::LogWarning(TweenText::UnknownChoiceMessage + std::string(key)); }

/// Returns the code that the value gives as a number or by name. It may lie outside the names.
int CodeOf(const TweenArg& value, std::span<const std::string_view> names) {
    // Rounds down, so 1.7 means 1, while -0.5 becomes -1 and is refused as unknown.
    if (auto number = value.Find<float>()) return engine::Mathf::FloorToInt(*number);
    auto given = LowerCased(value.As<std::string>());
    // Both sides are compared in lower case, so "PINGPONG" gives 2. A name that is not found gives
    // the number of names, which is one past the last valid code.
    return int(std::ranges::find(names, given, LowerCased) - names.begin());
}

template <class Choice>
Choice ReadChoice(const TweenArgs& args, std::string_view key, std::span<const std::string_view> names, Choice fallback) {
    auto value = args.Find(key);
    if (!value) return fallback;

    auto choice = value->Find<Choice>();
    auto code = choice ? int(*choice) : CodeOf(*value, names);
    // This one check covers all three forms, including an enumeration value outside its names.
    if (code >= 0 && code < std::ssize(names)) return Choice(code);
    WarnOfUnknown(key);
    return fallback;
}

EaseCurve ReadEase(const TweenArgs& args, std::string_view kind) {
    // A valid ease can still have no curve. A punch then gets the default curve without a warning,
    // other kinds with one.
    if (auto curve = ChooseEase(ReadChoice(args, TweenText::EaseType, EaseNames(), TweenDefaults::EaseType))) return curve;
    if (kind != TweenText::Punch) WarnOfUnknown(TweenText::EaseType);
    return ChooseEase(TweenDefaults::EaseType);
}

}

TweenSettings::TweenSettings(const TweenArgs& args) {
    // The kind is the one entry read without a default.
    kind = args.At(TweenText::Type).As<std::string>();
    method = args.GetOr<std::string>(TweenText::Method, {});
    name = args.GetOr<std::string>(TweenText::Name, {});
    time = args.GetOr(TweenText::Time, TweenDefaults::Time);
    delay = args.GetOr(TweenText::Delay, TweenDefaults::Delay);
    colourProperty = ReadChoice(args, TweenText::ColourProperty, ColourPropertyNames, TweenDefaults::ColourProperty);
    loop = ReadChoice(args, TweenText::LoopType, LoopNames, TweenLoopType::None);
    // Needs `kind`, so it must stay below the line that reads it.
    ease = ReadEase(args, kind);
    space = ReadChoice(args, TweenText::Space, SpaceNames, TweenDefaults::Space);
    isLocal = args.GetOr(TweenText::IsLocal, TweenDefaults::IsLocal);
    realTime = args.GetOr(TweenText::RealTime, TweenDefaults::RealTime);
}

// Indexes without a check, relying on `ReadChoice` to admit only codes within the array.
std::string_view NameOf(TweenColourProperty property) { return ColourPropertyNames[std::size_t(property)]; }

}
