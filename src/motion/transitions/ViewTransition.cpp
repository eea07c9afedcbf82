/*
 * Keeps the state of a transition and leaves the look to `Play`. `Start` enters Showing or Hiding,
 * and only the owner's `MarkShown` or `MarkHidden`, or a `Skip`, leads on to Shown or Hidden.
 */
#include "motion/transitions/ViewTransition.h"
#include "motion/TweenControl.h"

namespace game {

bool ViewTransition::Show(bool instantly, const std::string& completionMessage) {
    if (state_ == State::Shown || state_ == State::Showing) return false;
    return Start(true, instantly, completionMessage);
}

bool ViewTransition::Hide(bool instantly, const std::string& completionMessage) {
    if (state_ == State::Hidden || state_ == State::Hiding) return false;
    return Start(false, instantly, completionMessage);
}

void ViewTransition::Skip(bool isShowing) {
    // Sets the final state directly, since no message will prompt the owner to do so.
    state_ = isShowing ? State::Shown : State::Hidden;
    Tweens::Stop(*settings_.target);
    Play(isShowing, nullptr);
}

bool ViewTransition::Start(bool isShowing, bool instantly, const std::string& completionMessage) {
    state_ = isShowing ? State::Showing : State::Hiding;
    Tweens::Stop(*settings_.target);   // the message of a former animation would come late, and undo this one
    Play(isShowing, instantly ? nullptr : &completionMessage);
    // Comes last, so that a handler that marks the end is not overruled by the state set above.
    if (instantly) settings_.owner->SendMessage(completionMessage);
    return true;
}

}
