#pragma once
#include "core/ServiceContainer.h"
#include "ui/panels/HoverView.h"
#include <vector>

namespace engine {
class Dropdown;
}

namespace game {

/// Knows which views the pointer is over, and shows the innermost one's hover text when it rests there for a moment.
class PanelTracker final : public virtual Shared {
public:
    explicit PanelTracker(ServiceContainer& context) : context_(context) {}

    void Enter(HoverView& view);
    void Exit(HoverView& view);
    /// The player has clicked or dragged something: the hover text disappears.
    void Interact() { Dismiss(); }
    /// Returns whether a hover text was shown.
    bool Dismiss();
    /// The number of views under the pointer.
    int HoveredCount() const { return int(hovered_.size()); }

    /// A list has opened above the panels, or has closed again. Hover texts of what is below it wait meanwhile.
    void ReportPopupOpened(engine::Dropdown* list = nullptr);
    void ReportPopupClosed();
    bool HasPopup() const { return popupCount_ > 0; }
    /// Closes the list that was opened last, without a choice.
    void ClosePopup();

    /// For views that appear and disappear by themselves: registered while they are shown.
    void Register(ContextBehaviour& view) { views_.emplace_back(&view); }
    void Unregister(const ContextBehaviour& view);
    bool IsRegistered(const ContextBehaviour& view) const;

private:
    struct HoverTextMark;

    void ShowAfterDelay();
    void ShowText();
    /// Returns the innermost view under the pointer that has a text. Parts without one, such as handles, leave it to what is around them.
    Ref<HoverView> FindExplained() const;

    ServiceContainer& context_;
    std::vector<WeakRef<HoverView>> hovered_;   ///< the innermost last
    Ref<engine::GameObject> shown_;
    int request_ = 0;   ///< rises with each change, so that an older delay shows nothing
    int popupCount_ = 0;
    WeakRef<engine::Dropdown> popup_;
    std::vector<WeakRef<ContextBehaviour>> views_;
};

}
