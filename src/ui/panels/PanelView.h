#pragma once
#include "core/ContextBehaviour.h"

namespace game {

/// Base of all panels: a part of the interface that appears and disappears as a whole.
class PanelView : public ContextBehaviour {
public:
    /// Returns false when the panel is already shown or appearing.
    bool Show(bool instantly = false);
    /// Returns false when the panel is already hidden or disappearing. The content stays active until it has disappeared.
    bool Hide(bool instantly = false);
    /// Whether the panel is shown or appearing.
    bool IsShown() const { return isShown_; }

    /// Covers the panel with an invisible object that takes the pointer, until `UnblockInput`.
    void BlockInput();
    void UnblockInput();
    bool IsInputBlocked() const { return bool(inputBlocker_); }

    void OnDisable() override { UnblockInput(); }

protected:
    /// Called before the panel begins to appear, and after it has disappeared.
    virtual void OnShown() {}
    virtual void OnHidden() {}
    /// Activates or deactivates what the panel shows: its own object, unless a class says otherwise.
    virtual void SetContentActive(bool isActive);

private:
    bool isShown_ = false;
    Ref<engine::GameObject> inputBlocker_;
};

}
