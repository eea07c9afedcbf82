#include "ui/dialogs/BusyScreen.h"
#include "core/IActionScheduler.h"
#include "core/IErrorReporter.h"
#include "core/texts/LocalizedText.h"
#include "engine/scene/Time.h"
#include "ui/kit/Box.h"
#include "ui/panels/UiManager.h"

namespace game {

void BusyScreen::RunBehind(ServiceContainer& context, std::function<void()> action, std::function<void()> cancelled) {
    auto request = New<BusyRequest>(context, std::move(action));
    request->options.onDismissed = std::move(cancelled);
    request->endsWithAction = true;
    context.Resolve<UiManager>().Open(request);
}

void BusyScreen::Build(engine::GameObject& object) {
    auto screen = object.AddComponent<BusyScreen>();
    screen->appearsAtOnce = true;
    auto row = DialogPanel(object, {.width = 360}).Row({.packing = 0.5f});
    screen->spinner = row.Symbol(Icon::Refresh);
    screen->label = row.Label(TextLook::Body);
}

void BusyScreen::Refresh() {
    label->Show(LocalizedText::Create("Common.ProgressTitle", Context()));
    Context().Resolve<IActionScheduler>().Post([screen = WeakRef<BusyScreen>(this)] {
        if (auto self = screen.Lock(); engine::Alive(self) && !self->IsClosing()) self->RunAction();
    });
}

void BusyScreen::RunAction() {
    auto isDone = false;
    ReportErrors(Context(), typeid(*this), [&] {
        Request().action();
        isDone = true;
    });
    if (!isDone || Request().endsWithAction) Close();
}

void BusyScreen::Update() {
    constexpr float DegreesPerSecond = 240;
    spinner->GetTransform().Rotate({0, 0, -DegreesPerSecond * engine::Time::UnscaledDeltaTime()});
}

}
