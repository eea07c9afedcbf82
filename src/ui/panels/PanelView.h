#pragma once
#include "core/ContextBehaviour.h"

namespace game {

class ClickCatcher;
class ViewTransition;

/// The messages with which transitions report to the object that owns them.
namespace TransitionMessage {
inline constexpr auto Shown = "TransitionShown";
inline constexpr auto Hidden = "TransitionHidden";
inline constexpr auto Alpha = "ApplyFadeAlpha";   ///< with the present alpha or scale
}

/// Base of all panels: a part of the interface that appears and disappears as a whole, and takes no input meanwhile.
class PanelView : public ContextBehaviour {
public:
    /// Returns false when the panel is already shown or appearing.
    bool Show(bool instantly = false);
    /// Returns false when the panel is already hidden or disappearing. Its content stays active until it has disappeared.
    bool Hide(bool instantly = false);
    /// Whether the panel is shown or appearing.
    bool IsShown() const { return isShown_; }

    /// Two independent reasons to be visible. The content is active while both hold.
    void SetFirstVisibility(bool isVisible);
    void SetSecondVisibility(bool isVisible);

    /// Covers the panel with an invisible object that takes the pointer, until `UnblockInput`.
    void BlockInput();
    void UnblockInput();
    bool IsInputBlocked() const { return bool(inputBlocker_); }

    void OnMessage(std::string_view name, const std::any& value) override;
    void OnDisable() override { UnblockInput(); }

protected:
    /// How the panel appears and disappears. Called once, when it is first shown. Empty: at once.
    virtual Ref<ViewTransition> CreateTransition() { return {}; }
    /// Called before the panel begins to appear, and after it has disappeared.
    virtual void OnShown() {}
    virtual void OnHidden() {}
    /// Activates or deactivates what the panel shows: its own object, unless a class says otherwise.
    virtual void SetContentActive(bool isActive);

    /// A fade of the panel's own object in `Style::PanelTime`.
    Ref<ViewTransition> FadeOfObject(float seconds, float hiddenAlpha = 0);

private:
    bool Change(bool isShowing, bool instantly);
    void Finish(bool isShowing);

    Ref<ViewTransition> transition_;
    bool hasTransition_ = false;   ///< whether `CreateTransition` was asked
    bool isShown_ = false;
    bool firstVisibility_ = true;
    bool secondVisibility_ = true;
    Ref<ClickCatcher> inputBlocker_;
};

}
