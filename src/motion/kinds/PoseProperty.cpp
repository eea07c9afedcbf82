/*
 * Describes position, rotation and scale as small tables of functions, so that one piece of tween
 * code can serve all three. The remaining functions turn table entries into vectors, points and
 * angles, falling back to the present value where the table says nothing usable.
 */
#include "motion/kinds/PoseProperty.h"
#include "motion/TweenText.h"

namespace game {

using namespace engine;

constexpr PoseProperty PositionProperty{
    .key = TweenText::Position,
    .read = [](const Transform& of, bool isLocal) { return isLocal ? of.LocalPosition() : of.Position(); },
    .write = [](Transform& of, const Vector3& to, bool isLocal) { isLocal ? of.SetLocalPosition(to) : of.SetPosition(to); },
    .moveBody = [](Rigidbody& body) { body.SetPosition(body.GetTransform().Position()); },
};
// The body takes the world rotation from the transform, so the transform must be written first.
constexpr PoseProperty RotationProperty{
    .key = TweenText::Rotation,
    .read = [](const Transform& of, bool isLocal) { return isLocal ? of.LocalEulerAngles() : of.EulerAngles(); },
    .write = [](Transform& of, const Vector3& to, bool isLocal) { isLocal ? of.SetLocalEulerAngles(to) : of.SetEulerAngles(to); },
    .moveBody = [](Rigidbody& body) { body.SetRotation(body.GetTransform().Rotation()); },
};
// Scale is local whatever the flag says. The empty function lets callers use moveBody without a
// check.
constexpr PoseProperty ScaleProperty{
    .key = TweenText::Scale,
    .read = [](const Transform& of, bool) { return of.LocalScale(); },
    .write = [](Transform& of, const Vector3& to, bool) { of.SetLocalScale(to); },
    .moveBody = [](Rigidbody&) {},
};

/// Returns the value's vector, or what `property` reads of its transform in the world.
static std::optional<Vector3> VectorOf(const TweenArg* value, const PoseProperty& property) {
    if (!value) return {};
    if (auto vector = value->Find<Vector3>()) return *vector;
    if (auto transform = value->Find<Ref<Transform>>(); transform && Alive(*transform)) return property.read(**transform, false);
    return {};
}

Vector3 PoseProperty::ReadKey(const TweenArgs& args, const Vector3& current) const {
    return VectorOf(args.Find(key), *this).value_or(current);
}

// A key with an unusable value still hides the axis keys: the result is then `current`.
Vector3 PoseProperty::ReadGoal(const TweenArgs& args, const Vector3& current) const {
    return args.Contains(key) ? ReadKey(args, current) : ReadAxes(args, current);
}

// With y = 5 in the table, the fallback (1, 2, 3) gives (1, 5, 3).
Vector3 ReadAxes(const TweenArgs& args, const Vector3& fallback) {
    return {args.GetOr(TweenText::X, fallback.x), args.GetOr(TweenText::Y, fallback.y), args.GetOr(TweenText::Z, fallback.z)};
}

Vector3 ReadAmount(const TweenArgs& args, const Vector3& fallback) {
    auto amount = args.Find(TweenText::Amount);
    return amount ? amount->As<Vector3>() : ReadAxes(args, fallback);
}

// Without a parent, local and world positions are the same.
Vector3 WorldPoint(const Transform& transform, const Vector3& position, bool isLocal) {
    return isLocal && transform.Parent() ? transform.Parent()->TransformPoint(position) : position;
}

Vector3 AnglesFacingTarget(const Transform& transform, const TweenArgs& args) {
    auto position = transform.Position();
    auto direction = VectorOf(args.Find(TweenText::FacingTarget), PositionProperty).value_or(position) - position;
    // A missing target, or one at the object's own position, gives no direction to look in.
    if (direction.Normalized() == Vector3::zero) return transform.EulerAngles();

    // An up entry that holds no value counts as missing.
    auto up = args.Find(TweenText::Up);
    return Quaternion::LookRotation(direction, up && up->Any().has_value() ? up->As<Vector3>() : TweenDefaults::Up).EulerAngles();
}

// With the axis y, turned (30, 90, 0) and unturned (0, 10, 0) give (0, 90, 0). No axis, or any
// other text, lets all three angles through.
Vector3 RestrictToAxis(const TweenArgs& args, const Vector3& turned, const Vector3& unturned) {
    auto axis = args.GetOr<std::string>(TweenText::Axis, {});
    if (axis == TweenText::X) return {turned.x, unturned.y, unturned.z};
    if (axis == TweenText::Y) return {unturned.x, turned.y, unturned.z};
    if (axis == TweenText::Z) return {unturned.x, unturned.y, turned.z};
    return turned;
}

}
