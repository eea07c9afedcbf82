/*
 * Turns a tween's kind and method into the closures that carry it out. SetUpTargets searches a
 * fixed table and hands over to the first row that fits. The set-ups for colours, audio levels and
 * values read start and end once, and their steps hold copies that each progress is blended from.
 * A set-up may also write to the shared settings, where a speed or a sound's length replaces the
 * time, so the time is final only after the set-up has run. Failure comes back as steps with an
 * empty `apply`.
 */
#include "motion/kinds/TweenSetUp.h"
#include "engine/math/Shapes.h"
#include "motion/kinds/ObjectColours.h"
#include "motion/kinds/PoseTweens.h"
#include "motion/kinds/SoundLevels.h"

namespace game {
namespace {

using namespace engine;

// Each colour gets its own end, worked out from its own start, so parts of different colours fade
// side by side. The two lists and `colours` share one index.
TweenSteps SetUpColour(const TweenSetUp& setUp) {
    ObjectColours colours(setUp.object, setUp.settings.colourProperty);
    std::vector<Color> starts, ends;
    for (std::size_t i = 0; i < colours.Count(); ++i) {
        starts.push_back(colours.Get(i));
        ends.push_back(ReadFadedColour(setUp.args, starts.back()));
    }
    return {[=, ease = setUp.settings.ease](float progress) {
        for (std::size_t i = 0; i < colours.Count(); ++i) colours.Set(i, Eased(starts[i], ends[i], ease, progress));
    }};
}

// A level that the table leaves out has its present value as both start and end, and so stays
// constant. Each step still writes both levels, which overrides changes made to the other one
// meanwhile.
TweenSteps SetUpAudio(const TweenSetUp& setUp) {
    auto source = SoundLevels::FindSource(setUp.object, setUp.args);
    if (!source) {
        Debug::LogError(TweenText::NoAudioSourceMessage);
        return {};
    }
    auto start = SoundLevels::Of(*source), end = SoundLevels::ReadGoal(setUp.args, *source);
    auto apply = [=, ease = setUp.settings.ease](float progress) { SoundLevels::Write(*source, Eased(start, end, ease, progress)); };
    // The steps use the source without a check. Naming it as the subject is what ends the tween
    // once the source is destroyed.
    return {.apply = apply, .subject = source};
}

TweenSteps SetUpOneShotSound(const TweenSetUp& setUp) {
    auto source = SoundLevels::FindSource(setUp.object, setUp.args);
    if (!source && setUp.args.Contains(TweenText::AudioSource)) return {};   // destroyed since the launch
    if (!source) {
        // The added source stays on the object, so the next sound without a source of its own
        // finds this one.
        source = setUp.object.AddComponent<AudioSource>();
        source->playOnAwake = false;
    }
    source->SetClip(setUp.args.At(TweenText::AudioClip).As<Ref<AudioClip>>());
    SoundLevels::Write(*source, SoundLevels::ReadGoal(setUp.args, *source));
    if (source->Pitch() == 0) return {};   // it would never end

    // Uses the pitch that was just written: a clip of 3 seconds at pitch 1.5 takes 2. The steps
    // change nothing and only let this time pass.
    setUp.settings.time = source->Clip()->Length() / source->Pitch();
    return {.apply = [](float) {}, .begin = [source] { source->PlayOneShot(source->Clip()); }, .subject = source};
}

// Blends position and size apart: halfway from (0, 0, 10, 10) to (10, 0, 30, 10) is (5, 0, 20,
// 10). This overload hides the template of the outer namespace, hence the qualified calls and the
// using declaration after it.
Rect Eased(const Rect& start, const Rect& end, EaseCurve ease, float progress) {
    auto position = game::Eased(start.Position(), end.Position(), ease, progress);
    auto size = game::Eased(start.Size(), end.Size(), ease, progress);
    return {position.x, position.y, size.x, size.y};
}
using game::Eased;

template <class T> TweenSteps SetUpValue(const TweenSetUp& setUp) {
    auto start = setUp.args.At(TweenText::From).As<T>(), end = setUp.args.At(TweenText::To).As<T>();
    // From 2 to 10 at a speed of 4 gives a time of 2. A type that is no float and has no
    // `Distance` keeps the time from the settings.
    if constexpr (std::same_as<T, float>) setUp.TimeBySpeed(std::abs(start - end));
    else if constexpr (requires { T::Distance(start, end); }) setUp.TimeBySpeed(T::Distance(start, end));

    // The steps write through this pointer straight into the table's entry, so the entry must stay
    // in place and keep its type while the tween runs.
    T* current = setUp.args.Set(TweenText::UpdateValue, start).template Find<T>();
    return {[=, ease = setUp.settings.ease](float progress) { *current = Eased(start, end, ease, progress); }};
}

struct TweenKind {
    std::string_view kind;
    std::string_view method;   ///< empty: any
    TweenSteps (*setUp)(const TweenSetUp&);
};

// clang-format off
constexpr TweenKind Kinds[] = {
    {TweenText::Move,         TweenText::To,       PoseTweens::MoveTo},
    {TweenText::Move,         TweenText::By,       PoseTweens::MoveBy},
    {TweenText::Move,         TweenText::Add,      PoseTweens::MoveBy},
    {TweenText::Rotate,       TweenText::To,       PoseTweens::RotateTo},
    {TweenText::Rotate,       TweenText::By,       PoseTweens::RotateBy},
    {TweenText::Rotate,       TweenText::Add,      PoseTweens::RotateAdd},
    {TweenText::Scale,        TweenText::To,       PoseTweens::ScaleTo},
    {TweenText::Scale,        TweenText::By,       PoseTweens::ScaleBy},
    {TweenText::Scale,        TweenText::Add,      PoseTweens::ScaleAdd},
    {TweenText::Look,         TweenText::To,       PoseTweens::LookTo},
    {TweenText::Punch,        TweenText::Position, PoseTweens::PunchPosition},
    {TweenText::Punch,        TweenText::Rotation, PoseTweens::PunchRotation},
    {TweenText::Punch,        TweenText::Scale,    PoseTweens::PunchScale},
    {TweenText::Shake,        TweenText::Position, PoseTweens::ShakePosition},
    {TweenText::Shake,        TweenText::Rotation, PoseTweens::ShakeRotation},
    {TweenText::Shake,        TweenText::Scale,    PoseTweens::ShakeScale},
    {TweenText::Colour,       TweenText::To,       SetUpColour},
    {TweenText::Audio,        TweenText::To,       SetUpAudio},
    {TweenText::OneShotSound, {},                  SetUpOneShotSound},
    {TweenText::Value,        TweenText::Float,    SetUpValue<float>},
    {TweenText::Value,        TweenText::Vector2,  SetUpValue<Vector2>},
    {TweenText::Value,        TweenText::Vector3,  SetUpValue<Vector3>},
    {TweenText::Value,        TweenText::Colour,   SetUpValue<Color>},
    {TweenText::Value,        TweenText::Rect,     SetUpValue<Rect>},
};
// clang-format on

}

// Can be const because it writes through the reference to the settings. Without a speed the time
// stays as it was.
void TweenSetUp::TimeBySpeed(float distance) const {
    if (auto speed = args.Find(TweenText::Speed)) settings.time = distance / speed->As<float>();
}

TweenSteps SetUpTargets(const TweenSetUp& setUp) {
    for (auto& row : Kinds)
        if (row.kind == setUp.settings.kind && (row.method.empty() || row.method == setUp.settings.method)) return row.setUp(setUp);
    return {};
}

}
