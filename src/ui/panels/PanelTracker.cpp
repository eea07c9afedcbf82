#include "ui/panels/PanelTracker.h"
#include "core/IActionScheduler.h"
#include "engine/input/InputSystem.h"
#include "engine/ui/widgets/Dropdown.h"
#include "ui/kit/Box.h"
#include "ui/panels/PopupLayer.h"
#include "ui/panels/UiManager.h"

namespace game {

void PanelTracker::Enter(HoverView& view) {
    // when the pointer enters several at once, the innermost comes first
    auto inner = std::ranges::find_if(hovered_, [&](auto& hovered) {
        auto other = hovered.Peek();
        return other && &other->GetTransform() != &view.GetTransform() && other->GetTransform().IsChildOf(view.GetTransform());
    });
    hovered_.emplace(inner, &view);
    ShowAfterDelay();
}

void PanelTracker::Exit(HoverView& view) {
    if (std::erase_if(hovered_, [&](auto& hovered) { return !hovered.Peek() || hovered.Peek() == &view; }) > 0) ShowAfterDelay();
}

void PanelTracker::Unregister(const ContextBehaviour& view) {
    std::erase_if(views_, [&](auto& shown) { return !shown.Peek() || shown.Peek() == &view; });
}

bool PanelTracker::IsRegistered(const ContextBehaviour& view) const {
    return std::ranges::any_of(views_, [&](auto& shown) { return shown.Peek() == &view; });
}

bool PanelTracker::Dismiss() {
    ++request_;
    bool wasShown = engine::Alive(shown_);
    engine::Object::Destroy(shown_);
    shown_ = nullptr;
    return wasShown;
}

void PanelTracker::ShowAfterDelay() {
    Dismiss();
    if (hovered_.empty()) return;
    context_.Resolve<IActionScheduler>().ScheduleAfter(
        [tracker = WeakRef<PanelTracker>(this), request = request_] {
            if (auto self = tracker.Lock(); self && self->request_ == request) self->ShowText();
        },
        Style::TooltipDelay);
}

Ref<HoverView> PanelTracker::FindExplained() const {
    for (auto hovered = hovered_.rbegin(); hovered != hovered_.rend(); ++hovered) {
        auto view = hovered->Lock();
        if (auto text = view ? view->GetHoverText() : nullptr; text && !text->GetString().empty()) return view;
    }
    return {};
}

/// Stands on a shown text, and takes it away once something else is under the pointer: a list may have moved there.
struct PanelTracker::HoverTextMark : engine::Component {
    WeakRef<PanelTracker> tracker;
    std::string shown;

    void LateUpdate() override {
        auto owner = tracker.Lock();
        auto view = owner ? owner->FindExplained() : nullptr;
        if (owner && (!view || view->GetHoverText()->GetString() != shown)) owner->ShowAfterDelay();
    }
};

void PanelTracker::ShowText() {
    auto view = FindExplained();
    auto layer = context_.Resolve<UiManager>().Popups();
    if (!view || !layer || HasPopup()) return;
    auto text = view->GetHoverText();
    shown_ = layer->Add("HoverText");
    auto explained = view->GetGameObject().GetComponent<engine::RectTransform>();
    BuildHoverText(*shown_, text, engine::InputSystem::Current().Pointer(), explained.Get());
    auto mark = shown_->AddComponent<HoverTextMark>();
    mark->tracker = this;
    mark->shown = text->GetString();
}

// Lists above the panels

void PanelTracker::ReportPopupOpened(engine::Dropdown* list) {
    ++popupCount_;
    popup_ = list;
    Dismiss();
    if (auto screens = context_.Find<UiManager>(); screens && screens->GetListener()) screens->GetListener()->PopupOpened();
}

void PanelTracker::ReportPopupClosed() {
    --popupCount_;
    if (auto screens = context_.Find<UiManager>(); screens && screens->GetListener()) screens->GetListener()->PopupClosed();
}

void PanelTracker::ClosePopup() {
    if (auto list = popup_.Lock(); engine::Alive(list)) list->Hide();
}

}
