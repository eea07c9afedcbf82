/*
 * Holds a list of water values and a guide side by side, both built at once, and shows one of
 * them. Refresh selects an entry on each page from the request or from ListSettings, then lets
 * both follow the tank. After that, SwitchTo carries the selection from one page to the other,
 * while ShowPage only changes what is visible. OnClosing saves both selections and the place in
 * the list for the next Refresh.
 */
#include "ui/screens/details/WaterParameterScreen.h"
#include "core/texts/LocalizedText.h"
#include "ui/lists/ListSettings.h"
#include "ui/screens/details/ParameterListPage.h"
#include "ui/screens/water/WaterGuidePanel.h"
#include "water/parameters/ParameterKinds.h"

namespace game {

using namespace engine;

/// The list has one order, and so no number of its own.
static constexpr std::pair<ScreenId, SortedListId> ListKey{ScreenId::WaterParameters, 0};

void WaterParameterScreen::Build(GameObject& object) {
    auto self = object.AddComponent<WaterParameterScreen>().Get();
    auto panel = DialogPanel(object, {.width = 1440, .height = 860});
    self->head = ScreenHead::AddTo(panel);
    self->tabs = TabBar::AddTo(self->head->middle, TabLook::Segments);
    self->tabs->clicked = [self](int page) { self->SwitchTo(ParameterPage(page)); };
    self->head->middle.Space();
    self->time = TankTimeView::AddTo(self->head->middle);
    // The index of a place is the value of its ParameterPage: 0 holds the list and 1 the guide.
    // ShowPage relies on this.
    for (auto& place : self->places_) place = &panel.Column({.extent = {.height = 1, .grow = 1}}).Object();
    self->list = ParameterListPage::AddTo(Box(*self->places_[0]));
    self->list->chart->clicked = [self](ParameterKind) { self->SwitchTo(ParameterPage::Guide); };
    self->guide = WaterGuidePanel::AddTo(Box(*self->places_[1]));
    // Uses ShowPage, since SwitchTo would replace the explained value with the one selected in the
    // list.
    self->time->explain = [self](ParameterKind kind) {
        self->guide->Select(kind);
        self->ShowPage(ParameterPage::Guide);
    };
}

void WaterParameterScreen::Refresh() {
    auto textOf = [this](std::string_view key) { return LocalizedText::Create(key, Context()); };
    head->Show(Request());
    time->Follow(Request().tank);
    tabs->SetTabs({{.caption = textOf("Water.ParametersTab"), .hint = textOf("Water.ParametersTabHint")},
                   {.caption = textOf("Water.GuideTab"), .hint = textOf("Water.GuideTabHint")}});
    auto& last = Context().Resolve<ListSettings>().waterParameters;
    // The entry may be something other than a parameter, which only the guide can show. The list
    // then keeps the value it had last time.
    const auto kind = ParameterOrNone(Request().entry);
    const bool hasKind = kind != ParameterKind::None;
    list->Select(hasKind ? kind : last.listed);
    // The request comes second, so that it wins over the saved entry. Empty keys are skipped, and
    // the guide keeps its selection if both are empty.
    for (auto& entry : {last.explained, Request().entry})
        if (entry != QuantityKey()) guide->Select(entry);
    list->Follow(Request().tank);
    list->list->RestorePlace(Context().Resolve<ListSettings>().places[ListKey]);
    // Has to follow RestorePlace, which would otherwise move the list away again. It asks for the
    // selected value because Select ignores one that isn't listed.
    if (hasKind) list->list->ScrollTo(list->list->IndexOf(list->Selected()));
    guide->Follow(Request().tank);
    ShowPage(Request().page);
}

// The guide can explain things that aren't parameters. KindOfKey then gives nothing, and the list
// keeps its own selection.
void WaterParameterScreen::SwitchTo(ParameterPage page) {
    if (page == ParameterPage::Guide) guide->Select(list->Selected());
    else if (auto kind = ParameterKinds::KindOfKey(guide->Selected())) list->Select(*kind);
    ShowPage(page);
}

void WaterParameterScreen::ShowPage(ParameterPage page) {
    tabs->Select(int(page));
    for (int i = 0; i < int(places_.size()); ++i) places_[std::size_t(i)]->SetActive(i == int(page));
}

void WaterParameterScreen::OnClosing() {
    Context().Resolve<ListSettings>().waterParameters = {.listed = list->Selected(), .explained = guide->Selected()};
    Context().Resolve<ListSettings>().places[ListKey] = list->list->CapturePlace();
}

}
