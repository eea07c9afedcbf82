/*
 * Moves the alpha of a canvas group between a hidden and a visible level. With a completion
 * message, `Play` starts a value tween that does not touch the group itself: the owner receives
 * the update message and has to pass the alpha to `SetAlpha`.
 */
#include "motion/transitions/FadeTransition.h"
#include "motion/Easing.h"
#include "motion/Tweens.h"

namespace game {

FadeTransition::FadeTransition(TransitionSettings settings, Look look) : ViewTransition(std::move(settings)), look_(std::move(look)) {
    auto& target = *Settings().target;
    group_ = target.GetComponent<engine::CanvasGroup>();
    if (!group_) group_ = target.AddComponent<engine::CanvasGroup>();
    // Must be read before the next line overwrites it. A group found at 0 keeps the default of 1,
    // or showing it would leave it invisible.
    if (group_->alpha > 0) visibleAlpha_ = group_->alpha;
    group_->alpha = Settings().startsShown ? 1 : look_.hiddenAlpha;
    group_->blocksRaycasts = Settings().startsShown;
}

void FadeTransition::Play(bool isShowing, const std::string* completionMessage) {
    group_->blocksRaycasts = isShowing;
    auto goal = isShowing ? visibleAlpha_ : look_.hiddenAlpha;
    if (!completionMessage) return SetAlpha(goal);
    Tweens::TweenValue(
        *Settings().target,
        MakeArgs({TweenText::From, group_->alpha, TweenText::To, goal, TweenText::Time, Settings().duration, TweenText::RealTime, true,
                  TweenText::EaseType, TweenEaseType::Linear, TweenText::OnCompleteTarget, Settings().owner, TweenText::OnComplete,
                  *completionMessage, TweenText::OnUpdateTarget, Settings().owner, TweenText::OnUpdate, look_.updateMessage}));
}

}
