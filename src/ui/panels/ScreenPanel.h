#pragma once
#include "ui/panels/PanelMotion.h"
#include "ui/panels/ScreenRequest.h"

namespace game {

/// An open screen or dialog, as the `UiManager` sees it. Its object is made for one request and destroyed after closing.
class ScreenView : public PanelView {
public:
    /// Set by the prefab of a screen that is shown while the program is busy: its first frame may last for seconds.
    bool appearsAtOnce = false;
    /// Set by a screen that shows something else in place of the tank.
    bool coversTank = false;

    ScreenRequest& GetRequest() const { return *request_; }
    /// Closes the screen with an answer: `ShowOptions::onDismissed` is not called. Call the answer's function after it.
    void Close();
    /// Closes the screen without an answer.
    void Dismiss();
    /// The player wants to leave: dismisses the screen if its request allows that.
    void RequestClose();
    bool IsClosing() const { return isClosing_; }
    /// Shows what the request asks for. Called once when the screen opens, and when its content has changed.
    virtual void Refresh() = 0;

protected:
    /// Whether the player may leave now. Asked only if the request allows closing.
    virtual bool AllowsClosing() { return true; }
    /// Whether the player has just pressed Return for this screen: no other lies above it, and no widget is selected. A text field that
    /// the same press has ended counts as no longer selected.
    bool IsReturnPressed() const;
    /// Called once when the screen closes, while all of it is still there: remembers what the player should find again.
    virtual void OnClosing() {}
    /// Calls `onDismissed` if the screen is still open, for callers that wait for an answer even when the program ends. Call it in `OnDestroy`.
    void DismissAtEnd();
    Ref<ViewTransition> CreateTransition() override;
    /// Destroys a closed screen.
    void OnHidden() override;

private:
    friend class UiManager;
    Ref<ScreenRequest> request_;
    Ref<PanelMotion> motion_;
    bool isClosing_ = false;
};

/// Base of a screen with its request's type:
///
///     class ColourPickerScreen final : public ScreenPanel<ColourPickerRequest> {
///     public:
///         Ref<ColorPickerView> picker;   // parts that the prefab fills are public
///         void Refresh() override { picker->Bind(Request().startColour); }
///     };
template <class TRequest> class ScreenPanel : public ScreenView {
public:
    TRequest& Request() const { return static_cast<TRequest&>(GetRequest()); }
};

}
