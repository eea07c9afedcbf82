#include "ui/panels/PanelTracker.h"
#include "core/IActionScheduler.h"
#include "engine/input/InputSystem.h"
#include "ui/kit/Box.h"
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

void PanelTracker::ShowText() {
    Text text;   // parts without one, such as handles, leave it to what is around them
    for (std::size_t i = hovered_.size(); i > 0 && (!text || text->GetString().empty()); --i)
        if (auto view = hovered_[i - 1].Lock()) text = view->GetHoverText();
    auto root = context_.Resolve<UiManager>().Root();
    if (!text || text->GetString().empty() || !root) return;
    shown_ = New<engine::GameObject>("HoverText", &root->GetTransform());
    BuildHoverText(*shown_, text, engine::InputSystem::Current().Pointer());
}

}
