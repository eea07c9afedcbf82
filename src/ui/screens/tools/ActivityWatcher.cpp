#include "ui/screens/tools/ActivityWatcher.h"
#include "core/services/IAppServices.h"
#include "engine/input/InputSystem.h"
#include "engine/scene/World.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "ui/kit/Style.h"
#include "ui/service/UiService.h"

namespace game {

using namespace engine;

static double Now() { return World::Current().clock.unscaledTime; }

void ActivityWatcher::OnEnable() {
    group_ = GetGameObject().GetComponent<CanvasGroup>();
    Record();
    SetActive(true);
}

void ActivityWatcher::SetActive(bool isActive) {
    if (isActive == isActive_) return;
    isActive_ = isActive;
    auto& tracker = Context().Resolve<PanelTracker>();
    if (isActive) tracker.Register(*this);
    else tracker.Unregister(*this);
}

void ActivityWatcher::Record() {
    position_ = InputSystem::Current().Pointer();
    time_ = Now();
}

bool ActivityWatcher::HasActivity() const {
    constexpr float MinDistance = 10;   // pixels: a table that shakes moves the pointer, too
    auto& input = InputSystem::Current();
    return (input.Pointer() - position_).Magnitude() > MinDistance || input.IsInUse();
}

bool ActivityWatcher::IsKept() const {
    auto& ui = Context().Resolve<UiService>();
    return ui.screens->IsBlocking() || ui.OpenScreenCount() > 0 || ui.switches->keepsButtonsWhenIdle.Value();
}

void ActivityWatcher::Update() {
    const bool hasFocus = Context().Resolve<IAppServices>().HasFocus().Value();
    const bool hasReturned = hasFocus && !hadFocus_;
    if (hasFocus && HasActivity()) Context().Resolve<UiService>().modes->EndIdling();
    hadFocus_ = hasFocus;
    if (!hasFocus) SetActive(false);
    else if (hasReturned || HasActivity() || (isActive_ && IsKept())) {
        Record();
        SetActive(true);
    } else if (Now() - time_ > ModeSwitch::IdleSeconds) SetActive(false);
    Fade();
}

void ActivityWatcher::Fade() {
    const float step = World::Current().clock.unscaledDeltaTime / Style::PanelTime;
    group_->alpha = Mathf::Clamp01(group_->alpha + (isActive_ ? step : -step));
    group_->blocksRaycasts = isActive_;
}

}
