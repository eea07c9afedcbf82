/*
 * Shows options on two pages: those for all games, divided into groups by a column of tabs, and
 * those of the running game in one list. `Refresh` sets up the tabs and picks the page, `ShowPage`
 * and `ShowGroup` exchange the content of `place`, and `Update` builds the rows again when they
 * have become outdated.
 */
#include "ui/screens/options/OptionsScreen.h"
#include "core/texts/LocalizedText.h"
#include "settings/DisplaySettings.h"
#include "ui/lists/ListSettings.h"
#include "ui/screens/options/OptionPages.h"

namespace game {

using namespace engine;

void OptionsScreen::Build(GameObject& object) {
    constexpr float IndexWidth = 180;
    auto screen = object.AddComponent<OptionsScreen>();
    Box(object).Surface(Color::clear);   // the scene behind takes no clicks
    object.AddComponent<CanvasGroup>();
    auto panel = GlassPanel(*New<GameObject>("Panel", &object.GetTransform()), {.width = 920, .height = 830}, {.left = true});
    auto head = panel.Row();
    screen->titleLabel = head.Label(TextLook::Title, {}, {.width = IndexWidth});
    screen->pages = TabBar::AddTo(head, TabLook::Segments);
    // Captures a plain pointer: the screen holds a `Ref` to the tab bar, and a `Ref` back would
    // keep both alive.
    screen->pages->clicked = [screen = screen.Get()](int page) { screen->ShowPage(page); };
    head.Space();
    screen->closeButton = head.IconAction(Icon::Close);
    screen->closeButton->onClick.Add(Bind<&OptionsScreen::OnClose>(screen.Get()));

    auto body = panel.Row({.spacing = Style::Medium, .extent = {.grow = 1}});
    body.Object().GetComponent<Stack>()->alignment = 0;
    screen->groups = TabBar::AddTo(body.Column({.extent = {.width = IndexWidth}}), TabLook::Column);
    screen->groups->clicked = [screen = screen.Get()](int group) { screen->ShowGroup(group); };
    screen->place = &body.Column({.extent = {.width = 1, .grow = 1}}).Object();
}

void OptionsScreen::OnEnable() {
    ScreenPanel::OnEnable();
    Context().Resolve<IContentOptions>().ComputerSuited().Add(Bind<&OptionsScreen::OnComputerSuited>(this));
}

void OptionsScreen::OnDisable() {
    ScreenPanel::OnDisable();
    // Must bind the same method and object as `OnEnable`, or the handler isn't found and stays
    // added.
    Context().Resolve<IContentOptions>().ComputerSuited().Remove(Bind<&OptionsScreen::OnComputerSuited>(this));
}

void OptionsScreen::Refresh() {
    auto textOf = [this](std::string_view key) { return LocalizedText::Create(key, Context()); };
    titleLabel->Show(Request().GetTitle());
    closeButton->GetGameObject().SetActive(Request().options.isClosable);
    std::vector<TabBar::Tab> topics;
    // One tab per group in the same order, since `ShowGroup` uses the number of the tab as an
    // index.
    for (auto& group : GeneralOptions()) topics.push_back({.caption = textOf(group.headingKey), .icon = group.icon});
    groups->SetTabs(topics);

    auto hasGame = Request().game.has_value();
    pages->GetGameObject().SetActive(hasGame);
    pages->SetTabs({{.caption = textOf("Option.AllGames")}, {.caption = textOf("Option.GameHeading")}});
    auto& shown = Context().Resolve<ListSettings>().tabs;
    auto last = shown.find(ScreenId::Options);
    // The remembered page counts only while a game runs; the second page has nothing to show
    // without one.
    auto page = hasGame && last != shown.end() ? last->second : AllGames;
    pages->Select(page);
    ShowPage(page);
}

void OptionsScreen::ShowPage(int page) {
    // Without a game the page isn't stored, so opening the options from outside a game doesn't
    // overwrite the one remembered.
    if (Request().game) Context().Resolve<ListSettings>().tabs[ScreenId::Options] = page;
    // Hides the whole column around the tabs, not just the tabs, so that it takes no width on the
    // game's page.
    groups->GetGameObject().GetTransform().Parent()->GetGameObject().SetActive(page == AllGames);
    if (page == AllGames) return ShowGroup(groups->Selected());
    content_.Show(*place, [this](const Box& at) {
        // Reached only for the game's page, which needs a game in the request.
        for (auto& group : GameOptionsOf(*Request().game)) {
            at.Label(TextLook::Heading)->Show(LocalizedText::Create(group.headingKey, Context()));
            AddOptionRows(at, group.options, Context());
        }
    });
}

void OptionsScreen::ShowGroup(int group) {
    content_.Show(*place, [&](const Box& at) { AddOptionRows(at, GeneralOptions()[std::size_t(group)].options, Context()); });
}

void OptionsScreen::Update() {
    // the page may show the resolution
    if (!HasNewWindowSize() && !isOutdated_) return;
    // The size is compared first in the condition above, so it is stored in each frame even if the
    // rows are outdated anyway. On the game's page nothing is rebuilt, and going back to the first
    // page makes new rows.
    isOutdated_ = false;
    if (pages->Selected() == AllGames) ShowGroup(groups->Selected());
}

bool OptionsScreen::HasNewWindowSize() {
    auto now = Context().Resolve<IDisplaySettings>().GetCurrentResolution();
    Vector2 size(float(now.width), float(now.height));
    // The first size only gets stored: after the initial value 1920 x 1080 isn't new, a later 1280
    // x 720 is, and in the next frame it no longer is.
    auto isNew = size != windowSize_ && windowSize_ != Vector2();
    windowSize_ = size;
    return isNew;
}

}
