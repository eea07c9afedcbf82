#pragma once
#include "ui/switches/ViewSwitch.h"

namespace game {

/// The player's switches for looking at the scene. The front view and walking exclude each other.
class ViewSwitches final : public virtual Shared {
public:
    explicit ViewSwitches(ServiceContainer& context);

    ViewSwitch<bool> tankHidden;
    ViewSwitch<bool> pause;
    ViewSwitch<bool> frontView;
    ViewSwitch<GizmoOption> gizmo;
    ViewSwitch<bool> groundEdit;
    ViewSwitch<bool> walkMode;
    ViewSwitch<bool> nightMode;
    ViewSwitch<bool> roomShown;
    /// While this is off, the scene is paused and not drawn.
    bool IsInteractionOn() const { return isInteractionOn_; }
    void SetInteractionOn(bool isOn);
    /// Ends what lasts only while the player watches one scene: its pause, and walking through it.
    void EndWatching();

    // Known to the screens alone
    ObservableValue<bool> hidesControlHints;
    ObservableValue<bool> keepsButtonsWhenIdle;
    ObservableValue<bool> hidesOverlays;

    ViewOptions GetViewOptions() const;

private:
    void OnFrontViewChanged(const bool& isOn);
    void OnWalkModeChanged(const bool& isOn);

    ServiceContainer& context_;
    bool isInteractionOn_ = true;
};

}
