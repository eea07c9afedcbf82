#include "ui/panels/PanelTracker.h"
#include "core/IActionScheduler.h"
#include "engine/input/InputSystem.h"
#include "ui/kit/Box.h"
#include "ui/panels/UiManager.h"

namespace game {

void PanelTracker::Enter(HoverView& view) {
    hovered_.emplace_back(&view);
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

void PanelTracker::ShowText() {
    auto view = hovered_.back().Lock();
    auto text = view ? view->GetHoverText() : nullptr;
    auto root = context_.Resolve<UiManager>().GetRoot();
    if (!text || text->GetString().empty() || !root) return;
    shown_ = New<engine::GameObject>("HoverText", &root->GetTransform());
    BuildHoverText(*shown_, text, engine::InputSystem::Current().Pointer());
}

}
