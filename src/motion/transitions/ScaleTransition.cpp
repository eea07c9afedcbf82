/*
 * Switches the target's scale at once, or starts a value tween when there is a completion message.
 * The tween only reports numbers, so the owner has to answer each update message by calling
 * `SetScale`.
 */
#include "motion/transitions/ScaleTransition.h"
#include "motion/Easing.h"
#include "motion/Tweens.h"

namespace game {

ScaleTransition::ScaleTransition(TransitionSettings settings, Look look) : ViewTransition(std::move(settings)), look_(std::move(look)) {
    SetScale(Settings().startsShown ? look_.shownScale : look_.hiddenScale);
}

// Sets x and y alike, which lets `Play` read x alone as the start: a change of mind at 0.9 goes on
// from 0.9.
void ScaleTransition::SetScale(float scale) { Settings().target->GetTransform().SetLocalScale({scale, scale, 1}); }

void ScaleTransition::Play(bool isShowing, const std::string* completionMessage) {
    auto goal = isShowing ? look_.shownScale : look_.hiddenScale;
    if (!completionMessage) return SetScale(goal);
    Tweens::TweenValue(*Settings().target,
                       MakeArgs({TweenText::From, Settings().target->GetTransform().LocalScale().x, TweenText::To, goal, TweenText::Time,
                                 Settings().duration, TweenText::RealTime, true, TweenText::EaseType, TweenEaseType::Linear,
                                 TweenText::OnCompleteTarget, Settings().owner, TweenText::OnComplete, *completionMessage,
                                 TweenText::OnUpdateTarget, Settings().owner, TweenText::OnUpdate, look_.updateMessage}));
}

}
