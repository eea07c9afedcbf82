#include "ui/screens/home/HomeScreen.h"
#include "api/IGameStateService.h"
#include "base/Result.h"
#include "core/texts/LocalizedText.h"
#include "state/GameKindInfo.h"
#include "text/messages/GameMessages.h"
#include "ui/panels/TitleMenuRequest.h"
#include "ui/service/UiService.h"
#include "ui/views/ScreenBar.h"

namespace game {

using namespace engine;

namespace {

using enum MainScreen;
constexpr MainScreen SimulationScreens[] = {Tanks, DiveSites, Breeding, Help, Options};
constexpr MainScreen RelaxedScreens[] = {Tanks, DiveSites, Help, Options};
constexpr MainScreen StagedScreens[] = {Stages, Help, Options};
constexpr ForGameKind<std::span<const MainScreen>> Screens{
    .simulation = SimulationScreens, .relaxed = RelaxedScreens, .staged = StagedScreens};

}

void HomeScreen::Build(GameObject& object) {
    auto screen = object.AddComponent<HomeScreen>();
    Box(object).Surface(Color::clear);   // the scene behind takes no clicks
    object.AddComponent<CanvasGroup>();
    auto panel = GlassPanel(*New<GameObject>("Panel", &object.GetTransform()), {.width = 420}, {.left = true});
    auto head = panel.Row();
    screen->titleLabel = head.Label(TextLook::Title, {}, {.grow = 1});
    screen->closeButton = head.IconAction(Icon::Close);
    screen->closeButton->onClick.Add(Bind<&HomeScreen::OnClose>(screen.Get()));
    screen->kindLabel = panel.Paragraph(TextLook::Caption);
    screen->place = &panel.Column().Object();
    panel.Line();
    screen->quitButton = panel.Action({}, ButtonLook::Quiet, {}, Icon::Power);
    screen->quitButton->GetGameObject().GetComponent<Stack>()->packing = 0;
    screen->quitButton->onClick.Add(Bind<&HomeScreen::AskToQuit>(screen.Get()));
}

void HomeScreen::Refresh() {
    auto game = Request().game.Lock();
    titleLabel->Show(Request().GetTitle());
    closeButton->GetGameObject().SetActive(Request().options.isClosable);
    quitButton->label->Show(LocalizedText::Create("Button.Quit", Context()));
    if (!game) return;
    kindLabel->Show(GameKindInfo::Name(game->Kind(), Context()));
    content_.Show(*place, [&](const Box& at) { ScreenBar::AddTo(at, Screens.Of(game->Kind())); });
}

bool HomeScreen::AllowsClosing() {
    if (Request().opening == HomeOpening::FromGame) return true;
    AskToQuit();
    return false;
}

void HomeScreen::AskToQuit() {
    auto textOf = [this](std::string_view key) { return LocalizedText::Create(key, Context()); };
    Context().Resolve<UiService>().dialogs->Ask({.title = textOf("Game.QuitTitle"),
                                                 .text = textOf("Game.QuitQuestion"),
                                                 .firstCaption = textOf("Button.Quit"),
                                                 .secondCaption = textOf("Button.Stay"),
                                                 .first = [&context = Context()] { Quit(context); }});
}

void HomeScreen::Quit(ServiceContainer& context) {
    auto& ui = context.Resolve<UiService>();
    auto saved = context.Resolve<IGameStateService>().TrySave(SaveUrgency::Forced);
    if (!saved) return ui.dialogs->ShowWarning(SaveFailedText(saved.Kind(), context));
    ui.screens->Open(New<TitleMenuRequest>(context, TitleOpening::FromGame));
}

}
