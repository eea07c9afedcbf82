#pragma once
#include "motion/kinds/TweenSetUp.h"

/// The set-ups of the tweens that write a transform.
namespace game::PoseTweens {

/// To a point, or along the table's path.
TweenSteps MoveTo(const TweenSetUp& setUp);
TweenSteps RotateTo(const TweenSetUp& setUp);
TweenSteps LookTo(const TweenSetUp& setUp);
TweenSteps ScaleTo(const TweenSetUp& setUp);
TweenSteps ScaleBy(const TweenSetUp& setUp);
TweenSteps ScaleAdd(const TweenSetUp& setUp);

// These write only the difference to their last step, so that other motion of the object adds up with theirs.
TweenSteps MoveBy(const TweenSetUp& setUp);
/// The amount counts whole turns.
TweenSteps RotateBy(const TweenSetUp& setUp);
/// The amount counts degrees.
TweenSteps RotateAdd(const TweenSetUp& setUp);
TweenSteps PunchPosition(const TweenSetUp& setUp);
TweenSteps PunchRotation(const TweenSetUp& setUp);

TweenSteps PunchScale(const TweenSetUp& setUp);
TweenSteps ShakePosition(const TweenSetUp& setUp);
TweenSteps ShakeRotation(const TweenSetUp& setUp);
TweenSteps ShakeScale(const TweenSetUp& setUp);

}
