#include "ui/screens/home/HomeScreen.h"
#include "core/texts/LocalizedText.h"
#include "state/GameKindInfo.h"
#include "ui/service/UiService.h"
#include "ui/views/ScreenBar.h"

namespace game {

using namespace engine;

namespace {

using enum MainScreen;
constexpr MainScreen SimulationScreens[] = {Tanks, Breeding, Help, Options};
constexpr MainScreen RelaxedScreens[] = {Tanks, Help, Options};
constexpr MainScreen StagedScreens[] = {Stages, DiveSites, Help, Options};
constexpr ForGameKind<std::span<const MainScreen>> Screens{
    .simulation = SimulationScreens, .relaxed = RelaxedScreens, .staged = StagedScreens};

}

void HomeScreen::Build(GameObject& object) {
    auto screen = object.AddComponent<HomeScreen>();
    Box(object).Surface(Color::clear);   // the scene behind takes no clicks
    object.AddComponent<CanvasGroup>();
    auto panel = GlassPanel(*New<GameObject>("Panel", &object.GetTransform()), {.width = 420});   // the buttons on the left stay free
    auto head = panel.Row();
    auto titles = head.Column({.spacing = Style::Tight, .extent = {.width = 1, .grow = 1}});
    screen->titleLabel = titles.Label(TextLook::Title);
    screen->kindLabel = titles.Paragraph(TextLook::Caption);
    screen->closeButton = head.IconAction(Icon::Close);
    screen->closeButton->onClick.Add(Bind<&HomeScreen::OnClose>(screen.Get()));
    screen->place = &panel.Column().Object();
    panel.Line();
    screen->quitButton = panel.Action({}, ButtonLook::Quiet, {}, Icon::Power);
    auto stack = screen->quitButton->GetGameObject().GetComponent<Stack>();   // in line with the buttons above
    stack->packing = 0;
    stack->left = Style::Small;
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

void HomeScreen::OnPointerClick(const PointerEvent& event) {
    if (event.target.Peek() == &GetGameObject()) RequestClose();   // else it is on the panel
}

void HomeScreen::AskToQuit() { Context().Resolve<UiService>().support->AskToQuit(); }

}
