/*
 * Builds the step functions of the tweens that move, turn and scale objects. Each set-up function
 * reads the table and the starting pose once, then joins a blend, which maps progress to a vector,
 * with a writer that applies it. Setter writes absolute values, so it overrides other changes to
 * the same property, while Shifter and Turner apply only the change since the last step and so add
 * to movement from elsewhere. Facing targets are left in the table as world points.
 */
#include "motion/kinds/PoseTweens.h"
#include "engine/scene/Random.h"
#include "motion/TweenPaths.h"
#include "motion/TweenSplinePath.h"
#include "motion/TweenText.h"
#include "motion/kinds/PoseProperty.h"

namespace game::PoseTweens {
namespace {

using namespace engine;

// A step is a blend, which turns the progress into a vector, followed by a writer, which puts that vector on the object.
template <class Blend, class Writer> TweenSteps Steps(Blend blend, Writer write) {
    // The lambda is mutable because some writers remember the last offset between steps.
    return {[blend, write](float progress) mutable { write(blend(progress)); }};
}

// Start and end are copied, so later changes to the object or the table don't bend the glide. The
// distance is in the unit of the vectors: degrees for rotations.
auto Gliding(const TweenSetUp& setUp, const Vector3& start, const Vector3& end) {
    setUp.TimeBySpeed(Vector3::Distance(start, end));
    return [start, end, ease = setUp.settings.ease](float progress) { return Eased(start, end, ease, progress); };
}

// The centre is zero for writers that take offsets, and the starting value for those that take
// absolute values.
auto Punching(const TweenSetUp& setUp, const Vector3& around = Vector3::zero) {
    return [around, amount = ReadAmount(setUp.args, Vector3::zero)](float progress) { return around + amount * PunchCurve(1, progress); };
}

auto Shaking(const TweenSetUp& setUp, const Vector3& around = Vector3::zero) {
    // Draws anew at each step, within a reach that shrinks with progress: an amount of 2 at
    // progress 0.75 allows -0.5 to 0.5. At progress 1 the reach is 0, which leaves exactly the
    // centre.
    return [around, amount = ReadAmount(setUp.args, Vector3::zero)](float progress) {
        // The absolute value keeps the bounds in order for negative amounts.
        auto draw = [](float reach) { return Random::Range(-std::abs(reach), std::abs(reach)); };
        return around + Vector3::Each(draw, amount * (1 - progress));
    };
}

/// Sets a property of the pose.
struct Setter {
    // Holds a plain reference to the transform, which doesn't keep it alive. The body is optional
    // and is checked before each use.
    Setter(const TweenSetUp& setUp, const PoseProperty& property)
        : property(property), transform(setUp.object.GetTransform()), body(setUp.body), isLocal(setUp.settings.isLocal) {}

    Vector3 Read() const { return property.read(transform, isLocal); }
    /// For a setter of the position.
    Vector3 InWorld(const Vector3& position) const { return WorldPoint(transform, position, isLocal); }
    // The body copies its pose from the transform, so it has to come second.
    void operator()(const Vector3& value) const {
        property.write(transform, value, isLocal);
        MoveBody();
    }
    void MoveBody() const {
        if (Alive(body)) property.moveBody(*body);
    }

    const PoseProperty& property;
    Transform& transform;
    Ref<Rigidbody> body;
    bool isLocal;
};

/// Moves the object by the change of an offset.
auto Shifter(const TweenSetUp& setUp) {
    Setter position(setUp, PositionProperty);
    auto isOwnSpace = setUp.settings.space == TweenSpace::Self;
    // An object that turns to a target moves along the axes that it began with.
    auto keepsAxes = setUp.args.Contains(TweenText::FacingTarget);
    return [=, firstAxes = position.transform.Rotation(), last = Vector3::zero](const Vector3& offset) mutable {
        auto& transform = position.transform;
        // Offsets of 2 and then 5 shift the object by 2 and then 3.
        auto shift = offset - std::exchange(last, offset);
        // Unless the axes are kept, the present rotation is used at each step, so an object that
        // is turned meanwhile moves along a curve.
        if (isOwnSpace) shift = (keepsAxes ? firstAxes : transform.Rotation()) * shift;
        // Added in the parent's space: a trip through the world would lose the position below a parent of scale 0.
        if (auto parent = transform.Parent()) shift = parent->InverseTransformVector(shift);
        transform.SetLocalPosition(transform.LocalPosition() + shift);
        position.MoveBody();
    };
}

/// Turns the object by the change of an offset in degrees. The last offset is undone as a whole: turns about several axes don't add up.
auto Turner(const TweenSetUp& setUp) {
    Setter rotation(setUp, RotationProperty);
    return [rotation, space = setUp.settings.space, undo = Quaternion()](const Vector3& offset) mutable {
        auto& transform = rotation.transform;
        auto turn = Quaternion::Euler(offset);
        // Offsets of 30 and then 50 degrees about one axis turn back by 30 and on by 50, a net 20.
        // Turns about the object's own axes are multiplied on the right, those about the world's
        // axes on the left.
        if (space == TweenSpace::Self) transform.SetLocalRotation(transform.LocalRotation() * undo * turn);
        else transform.SetRotation(turn * undo * transform.Rotation());
        undo = Quaternion::Inverse(turn);
        rotation.MoveBody();
    };
}

/// Returns the end, moved by a full turn on each axis on which that brings it nearer to the start.
Vector3 NearestAngles(const Vector3& start, const Vector3& end) {
    // From 350 to 10 the difference is -340, so the end becomes 370 and the turn is 20 degrees
    // forwards. At most one full turn is added or taken: from 0, an end of 720 becomes 360.
    auto nearest = [](float from, float to) { return to - from < -180 ? to + 360 : to - from > 180 ? to - 360 : to; };
    return Vector3::Each(nearest, start, end);
}

bool FacesPath(const TweenSetUp& setUp) { return setUp.args.GetOr(TweenText::FacePath, false); }

TweenSteps MoveAlongPath(const TweenSetUp& setUp) {
    auto& args = setUp.args;
    auto points = PathPoints::From(args.At(TweenText::Path)).points;
    // Empty steps are returned after the error, so the object isn't moved.
    if (points.size() < 2) {
        Debug::LogError(TweenText::ShortPathMessage);
        return {};
    }
    Setter position(setUp, PositionProperty);
    // The path starts where the object is, unless it already stands on the first point or the
    // table turns the lead-in off.
    if (!Vector3::Approximately(position.Read(), points.front()) && args.GetOr(TweenText::LeadIn, true))
        points.insert(points.begin(), position.Read());
    auto path = TweenSplinePath::Through(points);
    // The length is only measured when a speed asks for it.
    if (args.Contains(TweenText::Speed)) setUp.TimeBySpeed(Tweens::PathLength(path.ControlPoints()));

    // The pointer leads into the table's own entry, which the steps overwrite as the object moves.
    // That entry must stay in place, and keep holding a vector, for as long as the steps run.
    auto facing = FacesPath(setUp) ? args.Set(TweenText::FacingTarget, position.InWorld(points.front())).Find<Vector3>() : nullptr;
    auto lead = args.GetOr(TweenText::FaceLead, TweenDefaults::FaceLead);
    return {[=, ease = setUp.settings.ease](float progress) {
        // Clamping comes after the easing, so an easing that overshoots stops at the ends of the
        // path.
        auto pointAt = [&](float share) { return path.GetPoint(Mathf::Clamp01(Eased(0.0f, 1.0f, ease, share))); };
        position(pointAt(progress));
        // Looks a little ahead: at progress 0.5, a lead of 0.1 faces the point for 0.6. Near the
        // end the lead is cut off at 1.
        if (facing) *facing = position.InWorld(pointAt(std::min(1.0f, progress + lead)));
    }};
}

TweenSteps GlideScale(const TweenSetUp& setUp, const Vector3& end) {
    Setter scale(setUp, ScaleProperty);
    return Steps(Gliding(setUp, scale.Read(), end), scale);
}

// The glide starts at zero because Turner takes offsets, not angles of the pose.
TweenSteps Rotate(const TweenSetUp& setUp, float degreesPerUnit) {
    return Steps(Gliding(setUp, Vector3::zero, ReadAmount(setUp.args, Vector3::zero) * degreesPerUnit), Turner(setUp));
}

// Each step is drawn around the value read here, so the offsets don't pile up and the last step
// restores it.
TweenSteps Shake(const TweenSetUp& setUp, const PoseProperty& property) {
    Setter setter(setUp, property);
    return Steps(Shaking(setUp, setter.Read()), setter);
}

const Vector3& ScaleOf(const TweenSetUp& setUp) { return setUp.object.GetTransform().LocalScale(); }

}

// A path takes precedence over a position.
TweenSteps MoveTo(const TweenSetUp& setUp) {
    if (setUp.args.Contains(TweenText::Path)) return MoveAlongPath(setUp);
    Setter position(setUp, PositionProperty);
    auto end = PositionProperty.ReadGoal(setUp.args, position.Read());
    if (FacesPath(setUp)) setUp.args.Set(TweenText::FacingTarget, position.InWorld(end));
    return Steps(Gliding(setUp, position.Read(), end), position);
}

TweenSteps RotateTo(const TweenSetUp& setUp) {
    Setter rotation(setUp, RotationProperty);
    auto start = rotation.Read();
    return Steps(Gliding(setUp, start, NearestAngles(start, RotationProperty.ReadGoal(setUp.args, start))), rotation);
}

// Works in world angles throughout. The end is worked out once, here, from where the target is at
// set-up.
TweenSteps LookTo(const TweenSetUp& setUp) {
    if (!setUp.args.Contains(TweenText::FacingTarget)) {
        Debug::LogError(TweenText::NoFacingTargetMessage);
        return {};
    }
    auto& transform = setUp.object.GetTransform();
    auto start = transform.EulerAngles();
    auto end = NearestAngles(start, RestrictToAxis(setUp.args, AnglesFacingTarget(transform, setUp.args), start));
    return Steps(Gliding(setUp, start, end), [&transform](const Vector3& angles) { transform.SetEulerAngles(angles); });
}

TweenSteps ScaleTo(const TweenSetUp& setUp) { return GlideScale(setUp, ScaleProperty.ReadGoal(setUp.args, ScaleOf(setUp))); }
// Missing axes count as 1, so a table with only x = 2 turns a scale of (3, 3, 3) into (6, 3, 3).
// ScaleAdd uses 0 for the same reason.
TweenSteps ScaleBy(const TweenSetUp& setUp) {
    return GlideScale(setUp, Vector3::Scale(ScaleOf(setUp), ReadAmount(setUp.args, Vector3::one)));
}
TweenSteps ScaleAdd(const TweenSetUp& setUp) { return GlideScale(setUp, ScaleOf(setUp) + ReadAmount(setUp.args, Vector3::zero)); }

TweenSteps MoveBy(const TweenSetUp& setUp) {
    auto amount = ReadAmount(setUp.args, Vector3::zero);
    if (FacesPath(setUp)) {
        auto& transform = setUp.object.GetTransform();
        auto shift = setUp.settings.space == TweenSpace::Self ? transform.TransformDirection(amount) : amount;
        // This entry has to be set before Shifter is made, which checks for it to decide whether
        // to keep the starting axes.
        setUp.args.Set(TweenText::FacingTarget, transform.Position() + shift);
    }
    return Steps(Gliding(setUp, Vector3::zero, amount), Shifter(setUp));
}
// An amount of 0.25 becomes 90 degrees.
TweenSteps RotateBy(const TweenSetUp& setUp) { return Rotate(setUp, 360); }
TweenSteps RotateAdd(const TweenSetUp& setUp) { return Rotate(setUp, 1); }

TweenSteps PunchPosition(const TweenSetUp& setUp) { return Steps(Punching(setUp), Shifter(setUp)); }
TweenSteps PunchRotation(const TweenSetUp& setUp) { return Steps(Punching(setUp), Turner(setUp)); }
// Scale has no offset writer, so the punch swings around the starting scale and is set as a whole.
TweenSteps PunchScale(const TweenSetUp& setUp) { return Steps(Punching(setUp, ScaleOf(setUp)), Setter(setUp, ScaleProperty)); }

TweenSteps ShakePosition(const TweenSetUp& setUp) { return Shake(setUp, PositionProperty); }
TweenSteps ShakeScale(const TweenSetUp& setUp) { return Shake(setUp, ScaleProperty); }
TweenSteps ShakeRotation(const TweenSetUp& setUp) {
    Setter rotation(setUp, RotationProperty);
    // Combines each offset with the starting rotation as a turn, because adding angles axis by
    // axis wouldn't respect the chosen space.
    auto turnFromStart = [rotation, start = rotation.transform.Rotation(), space = setUp.settings.space](const Vector3& offset) {
        auto turn = Quaternion::Euler(offset);
        rotation.transform.SetRotation(space == TweenSpace::Self ? start * turn : turn * start);
        rotation.MoveBody();
    };
    return Steps(Shaking(setUp), turnFromStart);
}

}
