#include "ui/screens/help/HelpScreen.h"
#include "core/texts/LocalizedText.h"
#include "state/IdentifiedRecord.h"
#include "state/progress/GameProgress.h"
#include "ui/lists/ListSettings.h"
#include "ui/panels/SwitchedContent.h"
#include "ui/screens/help/GuidePage.h"
#include "ui/screens/help/MilestonePage.h"

namespace game {

using namespace engine;

namespace {

struct Pages {
    HelpPage guide;
    std::optional<HelpPage> milestones;
};
constexpr ForGameKind<Pages> PagesOf{
    .simulation = {HelpPage::Videos, HelpPage::Milestones}, .relaxed = {HelpPage::Guide, {}}, .staged = {HelpPage::Tips, {}}};

}

void HelpScreen::Build(GameObject& object) {
    constexpr Extent AllTheRoom{.height = 1, .grow = 1};
    auto screen = object.AddComponent<HelpScreen>();
    auto panel = DialogPanel(object, {.width = 1300, .height = 800});
    screen->head = ScreenHead::AddTo(panel);
    screen->tabs = TabBar::AddTo(screen->head->middle, TabLook::Segments);
    screen->tabs->clicked = [screen = screen.Get()](int tab) { screen->ShowTab(tab); };
    for (auto& place : screen->places) place = &panel.Column({.extent = AllTheRoom}).Object();
}

void HelpScreen::Refresh() {
    auto game = Request().game.Lock();
    if (!game) return Dismiss();
    auto textOf = [this](std::string_view key) { return LocalizedText::Create(key, Context()); };
    head->Show(Request());
    tabs->SetTabs({{.caption = textOf("Help.GuideTab"), .hint = textOf("Help.GuideTabHint")},
                   {.caption = textOf("Help.MilestonesTab"), .hint = textOf("Help.MilestonesTabHint")}});
    const bool hasMilestones = PagesOf.Of(game->Kind()).milestones.has_value();
    tabs->GetGameObject().SetActive(hasMilestones);
    auto& shown = Context().Resolve<ListSettings>().tabs;
    ShowTab(hasMilestones && shown.contains(ScreenId::Help) ? shown[ScreenId::Help] : Guide);
}

void HelpScreen::ShowTab(int tab) {
    auto game = Request().game.Lock();
    if (!game) return;
    if (tabs->GetGameObject().IsActiveSelf()) Context().Resolve<ListSettings>().tabs[ScreenId::Help] = tab;
    tabs->Select(tab);
    for (int i = 0; i < int(places.size()); ++i) places[std::size_t(i)]->SetActive(i == tab);
    const bool wasBuilt = std::exchange(isBuilt_.at(std::size_t(tab)), true);
    if (!wasBuilt) BuildPage(tab, game->GetIdentifiedRecord().GetProgress().GetJournal());
}

void HelpScreen::BuildPage(int tab, Journal& journal) {
    auto& pages = PagesOf.Of(Request().game->Kind());
    Box place(*places[std::size_t(tab)]);
    if (tab == Guide) GuidePage::AddTo(place, Request().game.Lock(), journal.GetEntries(pages.guide));
    else if (pages.milestones) MilestonePage::AddTo(place, journal, journal.GetEntries(*pages.milestones));
}

}
