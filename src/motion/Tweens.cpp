/*
 * Turns each call into a launch on the tween engine. An operation is a constant row of goal key,
 * kind, method and preparation, and calling it runs TweenLaunch, which copies and cleans the
 * table, lets the preparation change the copy, stamps kind and method on it and hands it to the
 * engine. The "from" preparations put the target into the table's state at once and store its
 * former state as the goal, so they run with the "to" method. Colour operations launch themselves
 * on the children before they change their own table, which is how whole hierarchies are covered.
 */
#include "motion/Tweens.h"
#include "engine/math/Shapes.h"
#include "motion/TweenEngine.h"
#include "motion/TweenPaths.h"
#include "motion/kinds/ObjectColours.h"
#include "motion/kinds/PoseProperty.h"
#include "motion/kinds/SoundLevels.h"

namespace game {

using namespace engine;

// The preparation runs first, so the kind and method set afterwards win over entries of the same
// name, whether they come from the caller or the preparation.
void TweenLaunch::operator()(GameObject& target, const Ref<TweenArgs>& args) const {
    auto working = CleanArgs(*args);
    if (prepare) prepare(target, *working);
    working->Set(TweenText::Type, kind);
    // Without a method, as in PlaySoundOnce, the table's own entry, if there is one, stays.
    if (!method.empty()) working->Set(TweenText::Method, method);
    TweenEngine::LaunchWithDefaults(target, working);
}

namespace Tweens {
namespace {

/// Fixes the pose of a transform that is given as the goal: the tween heads for where it is now.
void CopyPose(TweenArgs& args, std::string_view goalKey, std::initializer_list<const PoseProperty*> properties) {
    // A goal given as a vector, a missing goal or a destroyed transform leaves the table as it is.
    auto goal = args.Find(goalKey);
    auto given = goal ? goal->Find<Ref<Transform>>() : nullptr;
    if (!given || !Alive(*given)) return;
    auto transform = *given;   // its entry is about to be replaced
    // The values are read in world space, whatever the table says about local space.
    for (auto property : properties) args.Set(property->key, property->read(*transform, false));
}

// Stores the whole pose, not just the property that is tweened. The entry under the tween's own
// key changes from a transform to a vector, so later movement of that transform no longer shifts
// the goal.
template <const PoseProperty& Property> void FixGoal(GameObject&, TweenArgs& args) {
    CopyPose(args, Property.key, {&PositionProperty, &RotationProperty, &ScaleProperty});
}

void FixLookGoal(GameObject&, TweenArgs& args) { CopyPose(args, TweenText::FacingTarget, {&PositionProperty, &RotationProperty}); }

/// Puts the target where the table says, and makes where it was the goal.
template <const PoseProperty& Property> void SwapEnds(GameObject& target, TweenArgs& args) {
    // The present value must be read before the write. A target at (0, 0, 0) with the goal (5, 0,
    // 0) jumps to 5, and the table then says 0, so the tween runs from 5 back to 0. Once the key
    // is set, ReadGoal ignores the axis keys that may have given the start.
    auto isLocal = args.GetOr(TweenText::IsLocal, TweenDefaults::IsLocal);
    auto present = Property.read(target.GetTransform(), isLocal);
    Property.write(target.GetTransform(), Property.ReadGoal(args, present), isLocal);
    args.Set(Property.key, present);
}

/// With a path, puts the target on its first point and lets it end where the target was.
void SwapMoveEnds(GameObject& target, TweenArgs& args) {
    // The path takes precedence over a position in the table.
    auto path = args.Find(TweenText::Path);
    if (!path) return SwapEnds<PositionProperty>(target, args);
    auto points = PathPoints::From(*path).points;
    if (points.empty()) return;   // the set-up refuses it

    auto isLocal = args.GetOr(TweenText::IsLocal, TweenDefaults::IsLocal);
    auto present = PositionProperty.read(target.GetTransform(), isLocal);
    // The former position becomes the last point unless the path already ends there, which avoids
    // a piece of no length. From (0, 0, 0), the path (1, 0, 0), (2, 0, 0) gets (0, 0, 0) as its
    // third point.
    if (!Vector3::Approximately(present, points.back())) points.push_back(present);
    // Standing on the first point also keeps MoveAlongPath from adding a lead-in.
    PositionProperty.write(target.GetTransform(), points.front(), isLocal);
    args.Set(TweenText::Path, std::move(points));
}

// Runs as a rotation, not as a look: the goal is the set of angles that the target has now. These
// go into the table in local or world space as the table asks, while the facing angles are worked
// out and written in world space. The goal has to be stored before the target is turned.
void SwapLookEnds(GameObject& target, TweenArgs& args) {
    auto& transform = target.GetTransform();
    auto present = transform.EulerAngles();
    args.Set(TweenText::Rotation, RotationProperty.read(transform, args.GetOr(TweenText::IsLocal, TweenDefaults::IsLocal)));
    transform.SetEulerAngles(RestrictToAxis(args, AnglesFacingTarget(transform, args), present));
}

// Replaces any easing that the caller chose.
void ForcePunch(GameObject&, TweenArgs& args) { args.Set(TweenText::EaseType, TweenEaseType::Punch); }

// An easing named in the table stays.
void PreferLinear(GameObject&, TweenArgs& args) {
    if (!args.Contains(TweenText::EaseType)) args.Set(TweenText::EaseType, TweenEaseType::Linear);
}

// Each child gets its own table, so the launches share no entries. Launching ColorTo on a child
// runs this preparation again for that child's children, and so reaches every level.
void ColourChildren(GameObject& target, TweenArgs& args) {
    for (auto& child : ColouredChildren(target, args)) ColorTo(*child, New<TweenArgs>(args.GetEntries()));
    PreferLinear(target, args);
}

// The children have to come first: they need the start colour that the table gives, and further
// down that entry is replaced by the target's own present colour.
void SwapColours(GameObject& target, TweenArgs& args) {
    for (auto& child : ColouredChildren(target, args)) {
        auto copy = New<TweenArgs>(args.GetEntries());
        // Marks the copy as belonging to a child. The mark is passed on to deeper levels, as they
        // copy this table in turn.
        copy->Set(TweenText::IsChild, true);
        ColorFrom(*child, copy);
    }
    PreferLinear(target, args);

    // With a present colour of (1, 0, 0, 1) and a table that only says alpha 0, the start becomes
    // (1, 0, 0, 0) and the stored goal (1, 0, 0, 1). An object without colours counts as clear and
    // nothing is written to it.
    ObjectColours colours(target);
    auto present = colours.Count() > 0 ? colours.Get(0) : Color::clear;
    auto start = ReadFadedColour(args, present);
    if (colours.Count() > 0) colours.Set(0, start);
    // ReadFadedColour lets this key override the alpha of a whole colour, so leaving it would make
    // the starting alpha the goal as well.
    args.Remove(AlphaKey(args));
    args.Set(TweenText::Colour, present);
}

Ref<TweenArgs> AudioArgs(float volume, float pitch, float time) {
    return MakeArgs({TweenText::Volume, volume, TweenText::Pitch, pitch, TweenText::Time, time});
}

/// Returns the method for values of this type, or an empty text.
std::string_view ValueMethod(const TweenArg& value) {
    if (value.Find<Vector2>()) return TweenText::Vector2;
    if (value.Find<Vector3>()) return TweenText::Vector3;
    if (value.Find<Rect>()) return TweenText::Rect;
    if (value.Find<float>()) return TweenText::Float;
    if (value.Find<Color>()) return TweenText::Colour;
    return {};
}

namespace Text = TweenText;

}

// clang-format off
//                                       goal                 kind          method          preparation
constexpr PoseOperation MoveTo          {Text::Position,     {Text::Move,   Text::To,       FixGoal<PositionProperty>}};
constexpr PoseOperation MoveFrom        {Text::Position,     {Text::Move,   Text::To,       SwapMoveEnds}};
constexpr PoseOperation MoveBy          {Text::Amount,       {Text::Move,   Text::By}};
constexpr PoseOperation MoveAdd         {Text::Amount,       {Text::Move,   Text::Add}};
constexpr PoseOperation ScaleTo         {Text::Scale,        {Text::Scale,  Text::To,       FixGoal<ScaleProperty>}};
constexpr PoseOperation ScaleFrom       {Text::Scale,        {Text::Scale,  Text::To,       SwapEnds<ScaleProperty>}};
constexpr PoseOperation ScaleBy         {Text::Amount,       {Text::Scale,  Text::By}};
constexpr PoseOperation ScaleAdd        {Text::Amount,       {Text::Scale,  Text::Add}};
constexpr PoseOperation RotateTo        {Text::Rotation,     {Text::Rotate, Text::To,       FixGoal<RotationProperty>}};
constexpr PoseOperation RotateFrom      {Text::Rotation,     {Text::Rotate, Text::To,       SwapEnds<RotationProperty>}};
constexpr PoseOperation RotateBy        {Text::Amount,       {Text::Rotate, Text::By}};
constexpr PoseOperation RotateAdd       {Text::Amount,       {Text::Rotate, Text::Add}};
constexpr PoseOperation LookTo          {Text::FacingTarget, {Text::Look,   Text::To,       FixLookGoal}};
// The kind is a rotation because SwapLookEnds leaves angles as the goal.
constexpr PoseOperation LookFrom        {Text::FacingTarget, {Text::Rotate, Text::To,       SwapLookEnds}};
constexpr PoseOperation ShakePosition   {Text::Amount,       {Text::Shake,  Text::Position}};
constexpr PoseOperation ShakeRotation   {Text::Amount,       {Text::Shake,  Text::Rotation}};
constexpr PoseOperation ShakeScale      {Text::Amount,       {Text::Shake,  Text::Scale}};
constexpr PoseOperation PunchPosition   {Text::Amount,       {Text::Punch,  Text::Position, ForcePunch}};
constexpr PoseOperation PunchRotation   {Text::Amount,       {Text::Punch,  Text::Rotation, ForcePunch}};
constexpr PoseOperation PunchScale      {Text::Amount,       {Text::Punch,  Text::Scale,    ForcePunch}};
constexpr TweenOperation<Color> ColorTo   {Text::Colour,     {Text::Colour, Text::To,       ColourChildren}};
constexpr TweenOperation<Color> ColorFrom {Text::Colour,     {Text::Colour, Text::To,       SwapColours}};
// The fades share the colour launches and differ only in the key under which the short form stores
// its goal.
constexpr TweenOperation<float> FadeTo    {Text::Alpha,      ColorTo.launch};
constexpr TweenOperation<float> FadeFrom  {Text::Alpha,      ColorFrom.launch};
// clang-format on

void AudioTo(GameObject& target, const Ref<TweenArgs>& args) { TweenLaunch{Text::Audio, Text::To, PreferLinear}(target, args); }
void AudioTo(GameObject& target, float volume, float pitch, float time) { AudioTo(target, AudioArgs(volume, pitch, time)); }

// Does the swap here rather than in a preparation, because without a source it must stop before
// anything is launched.
void AudioFrom(GameObject& target, const Ref<TweenArgs>& args) {
    auto working = CleanArgs(*args);
    auto source = SoundLevels::FindSource(target, *working);
    if (!source) return Debug::LogError(Text::NoAudioSourceFromMessage);

    // The start is read before the table's volume and pitch are replaced by the present ones, and
    // the source is written only after its present levels are stored.
    auto start = SoundLevels::ReadGoal(*working, *source);
    working->Set(Text::Volume, source->Volume());
    working->Set(Text::Pitch, source->Pitch());
    SoundLevels::Write(*source, start);
    AudioTo(target, working);
}
void AudioFrom(GameObject& target, float volume, float pitch, float time) { AudioFrom(target, AudioArgs(volume, pitch, time)); }

// The type of the `From` value alone picks the method. The keys are checked first, so looking up
// `From` can't miss.
void TweenValue(GameObject& target, const Ref<TweenArgs>& args) {
    auto working = CleanArgs(*args);
    if (!working->Contains(Text::OnUpdate) || !working->Contains(Text::From) || !working->Contains(Text::To))
        return Debug::LogError(Text::ValueKeysMessage);
    auto method = ValueMethod(working->At(Text::From));
    if (method.empty()) return Debug::LogError(Text::ValueTypeMessage);
    TweenLaunch{Text::Value, method, PreferLinear}(target, working);
}

void PlaySoundOnce(GameObject& target, const Ref<TweenArgs>& args) { TweenLaunch{Text::OneShotSound, {}}(target, args); }
void PlaySoundOnce(GameObject& target, const Ref<AudioClip>& clip, float delay) {
    PlaySoundOnce(target, MakeArgs({Text::AudioClip, clip, Text::Delay, delay}));
}

// Uses a zero offset over zero time, so the target goes through an ordinary launch but stays where
// it is.
void Prime(GameObject& target) { MoveBy(target, Vector3::zero, 0); }

}

}
