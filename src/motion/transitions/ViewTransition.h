#pragma once
#include "engine/scene/GameObject.h"
#include <string>

namespace game {

/// What every transition is made from. The owner's components receive its messages.
struct TransitionSettings {
    Ref<engine::GameObject> target;   ///< the object that fades, slides or grows
    Ref<engine::GameObject> owner;
    bool startsShown = false;
    float duration = 0.2f;   ///< seconds of each animation
};

/// Shows and hides an object of the interface by animation:
///
///     fade->Show(false, "OnShown");   // the owner gets the message when the animation ends, and calls MarkShown
///
/// A change of mind in the middle of an animation starts from what is visible then.
class ViewTransition : public virtual Shared {
public:
    enum class State : std::uint8_t { Hidden, Hiding, Shown, Showing };
    State GetState() const { return state_; }

    /// Returns false, and does nothing, when the object is already shown or appearing. An instant change sends the message at once.
    bool Show(bool instantly, const std::string& completionMessage);
    /// Returns false, and does nothing, when the object is already hidden or disappearing. An instant change sends the message at once.
    bool Hide(bool instantly, const std::string& completionMessage);
    /// Gives the object its shown or hidden look at once, and sends no message.
    void Skip(bool isShowing);
    // The owner calls these when it gets the completion message.
    void MarkShown() { state_ = State::Shown; }
    void MarkHidden() { state_ = State::Hidden; }

protected:
    explicit ViewTransition(TransitionSettings settings)
        : settings_(std::move(settings)), state_(settings_.startsShown ? State::Shown : State::Hidden) {}
    const TransitionSettings& Settings() const { return settings_; }

    /// Brings the target to its shown or hidden look: at once without a message, else in an animation that ends with it.
    virtual void Play(bool isShowing, const std::string* completionMessage) = 0;

private:
    bool Start(bool isShowing, bool instantly, const std::string& completionMessage);

    const TransitionSettings settings_;
    State state_;
};

}
