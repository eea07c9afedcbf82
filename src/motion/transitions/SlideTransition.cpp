/*
 * Slides the target between two offsets from its home, the anchored position at construction. The
 * move tween writes the position itself, so the owner gets only the completion message.
 */
#include "motion/transitions/SlideTransition.h"
#include "motion/Easing.h"
#include "motion/Tweens.h"

namespace game {

using namespace engine;

// `home_` is read through `rect_`, so `rect_` must stay declared before it.
SlideTransition::SlideTransition(TransitionSettings settings, const Look& look)
    : ViewTransition(std::move(settings)),
      look_(look),
      rect_(Settings().target->GetComponent<RectTransform>()),
      home_(rect_->AnchoredPosition()) {}

// Reads the size anew each time, so a resized object slides by its new size. With a width of 200,
// one length to the left is (-200, 0).
Vector2 SlideTransition::OffsetOf(float lengths) const {
    auto size = rect_->GetRect().Size() * lengths;
    switch (look_.direction) {
        case SlideDirection::Left: return {-size.x, 0};
        case SlideDirection::Right: return {size.x, 0};
        case SlideDirection::Up: return {0, size.y};
        case SlideDirection::Down: return {0, -size.y};
    }
    return {};
}

void SlideTransition::Play(bool isShowing, const std::string* completionMessage) {
    auto goal = home_ + OffsetOf(isShowing ? look_.shownOffset : look_.hiddenOffset);
    if (!completionMessage) return rect_->SetAnchoredPosition(goal);
    // The tween takes a local position, but the goal is an anchored one, so the remaining distance
    // is added: from anchored x -200 to 0, a local x of 50 becomes 250.
    auto position = rect_->GetTransform().LocalPosition() + Vector3(goal - rect_->AnchoredPosition());
    Tweens::MoveTo(*Settings().target,
                   MakeArgs({TweenText::Position, position, TweenText::Time, Settings().duration, TweenText::RealTime, true,
                             TweenText::IsLocal, true, TweenText::EaseType, isShowing ? TweenEaseType::CubicOut : TweenEaseType::CubicIn,
                             TweenText::OnCompleteTarget, Settings().owner, TweenText::OnComplete, *completionMessage}));
}

}
