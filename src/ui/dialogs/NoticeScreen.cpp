#include "ui/dialogs/NoticeScreen.h"
#include "core/IActionScheduler.h"
#include "motion/transitions/ViewTransition.h"
#include "ui/kit/Box.h"
#include "ui/panels/UiManager.h"

namespace game {

void NoticeScreen::ShowText(ServiceContainer& context, const Text& text, float seconds) {
    auto request = New<NoticeRequest>(context);
    request->text = text;
    request->seconds = seconds;
    auto& screens = context.Resolve<UiManager>();
    if (auto open = screens.Find<NoticeScreen>()) open->waiting_.push_back(request);
    else screens.Open(request);
}

void NoticeScreen::Build(engine::GameObject& object) {
    auto screen = object.AddComponent<NoticeScreen>();
    object.GetComponent<engine::RectTransform>()->SetAnchors({0.5f, 1}, {0.5f, 1});   // else it blocks the whole window while it appears
    auto panel = GlassPanel(*New<engine::GameObject>("Notice", &object.GetTransform()), {.width = 520}, {.top = true});
    panel.Object().GetComponent<engine::Image>()->raycastTarget = false;
    screen->label = panel.Paragraph(TextLook::Body);
    auto look = screen->label->GetLook();
    look.alignment = engine::TextAnchor::MiddleCenter;
    screen->label->SetLook(look);
}

void NoticeScreen::Refresh() {
    label->Show(Request().text);
    Context().Resolve<IActionScheduler>().ScheduleAfter(
        [screen = WeakRef<NoticeScreen>(this)] {
            if (auto self = screen.Lock(); engine::Alive(self)) self->CloseAfterItsTime();
        },
        Request().seconds);
}

void NoticeScreen::CloseAfterItsTime() {
    if (IsClosing()) return;
    auto next = std::move(waiting_);
    auto& screens = Context().Resolve<UiManager>();
    Close();
    if (next.empty()) return;
    auto opened = screens.OpenAs<NoticeScreen>(next.front());
    next.pop_front();
    if (opened) opened->waiting_ = std::move(next);
}

}
