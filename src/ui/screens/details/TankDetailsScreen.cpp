/*
 * Puts a head with tabs above five places, of which one is active at a time. Build makes only the
 * empty places. Refresh fills in the tabs and passes the request to ShowPage or ShowWater, as a
 * click on a tab does. Both end in Show, which has BuildPlace fill a place the first time it is
 * needed. The player's last choices live in ListSettings: ShowTabs and BuildPlace read them, and
 * OnClosing writes them back.
 */
#include "ui/screens/details/TankDetailsScreen.h"
#include "core/texts/LocalizedText.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "ui/lists/ListSettings.h"
#include "ui/panels/UiManager.h"
#include "ui/panels/WaterParameterRequest.h"
#include "ui/screens/devices/DevicePages.h"
#include "ui/screens/inhabitants/InhabitantPages.h"
#include "ui/screens/water/TankWaterReadout.h"
#include "ui/screens/water/WaterChartPanel.h"
#include "ui/views/Captions.h"

namespace game {

using namespace engine;

void TankDetailsScreen::Build(GameObject& object) {
    auto self = object.AddComponent<TankDetailsScreen>().Get();
    auto panel = DialogPanel(object, {.width = 1540, .height = 860});
    self->head = ScreenHead::AddTo(panel);
    auto& middle = self->head->middle;
    self->tabs = TabBar::AddTo(middle, TabLook::Words);
    // The index of the tab is cast straight to the page, so the order of Pages in ShowTabs has to
    // agree with the values of DetailsPage. The water views depend on their order in the same way.
    self->tabs->clicked = [self](int page) { self->ShowPage(DetailsPage(page)); };
    middle.Space();
    self->waterViews = TabBar::AddTo(middle, TabLook::Segments);
    self->waterViews->clicked = [self](int view) { self->ShowWater(WaterView(view)); };
    self->time = TankTimeView::AddTo(middle);   // at the end, so that its buttons stand at the same place on each page
    for (auto& place : self->places_) {
        place = &panel.Column({.extent = {.height = 1, .grow = 1}}).Object();
        place->SetActive(false);
    }
}

// ShowTabs has to run before the page is chosen: it selects the saved water view, which ShowWater
// falls back to when the request names none.
void TankDetailsScreen::Refresh() {
    auto& tank = Request().tank;
    tank->GetEquipment().GetWaterBody().RefreshOrPrime();   // what the player has just changed counts already
    head->Show(Request());
    ShowTabs();
    time->Follow(tank);
    if (Request().page == DetailsPage::Water) ShowWater(Request().water.value_or(WaterView(waterViews->Selected())), Request().period);
    else ShowPage(Request().page);
}

void TankDetailsScreen::ShowTabs() {
    constexpr std::pair<TankHeading, std::string_view> Pages[] = {{TankHeading::Water, "Action.WaterValuesHint"},
                                                                  {TankHeading::Filters, "Action.FiltersHint"},
                                                                  {TankHeading::Devices, "Action.DevicesHint"},
                                                                  {TankHeading::Inhabitants, "Action.InhabitantsHint"}};
    auto textOf = [this](std::string_view key) { return LocalizedText::Create(key, Context()); };
    std::vector<TabBar::Tab> shown;
    for (auto& [caption, hint] : Pages) shown.push_back({.caption = CaptionText(caption, Context()), .hint = textOf(hint)});
    tabs->SetTabs(shown);
    waterViews->SetTabs({{.caption = textOf("Water.ValuesTab"), .hint = textOf("Water.ValuesTabHint")},
                         {.caption = textOf("Water.HistoryTab"), .hint = textOf("Water.HistoryTabHint")}});
    waterViews->Select(Context().Resolve<ListSettings>().tankDetails.waterView);
}

// Pages

void TankDetailsScreen::ShowPage(DetailsPage page) {
    // Water needs a view as well as a page, so it goes through ShowWater and keeps the view that
    // is selected now.
    switch (page) {
        case DetailsPage::Filters: return Show(Place::Filters);
        case DetailsPage::Devices: return Show(Place::Devices);
        case DetailsPage::Inhabitants: return Show(Place::Inhabitants);
        default: return ShowWater(WaterView(waterViews->Selected()));
    }
}

// Show comes before the period is set, because it may be what creates the chart. A new chart
// starts with the saved period, and the requested one then replaces it while the set of curves
// stays. Without a chart the period is dropped.
void TankDetailsScreen::ShowWater(WaterView view, std::optional<PeriodKind> period) {
    waterViews->Select(int(view));
    Show(view == WaterView::History ? Place::History : Place::Values);
    if (history && period) history->Select(history->SelectedSet(), *period);
}

void TankDetailsScreen::Show(Place place) {
    const bool isWater = place == Place::Values || place == Place::History;
    // Values and History share tab 0, so the later places move down by one: Filters is 2 - 1 = 1,
    // Devices 3 - 1 = 2 and Inhabitants 4 - 1 = 3. A new place has to keep this order.
    tabs->Select(isWater ? 0 : int(place) - int(Place::History));
    waterViews->GetGameObject().SetActive(isWater);
    auto& shown = places_[std::size_t(place)];
    for (auto& other : places_) other->SetActive(other == shown);
    // A place without children hasn't been built yet. This keeps a page from being built twice,
    // and so BuildPlace has to add something to the place.
    if (shown->GetTransform().ChildCount() == 0) BuildPlace(place, Box(*shown));
}

void TankDetailsScreen::BuildPlace(Place place, const Box& at) {
    auto& tank = Request().tank;
    auto& last = Context().Resolve<ListSettings>().tankDetails;
    // Reads the tank from the request at the time of the click, not when the page is built.
    auto openParameter = [this](ParameterKind kind) {
        Context().Resolve<UiManager>().Open(New<WaterParameterRequest>(Request().tank, ParameterPage::List, kind));
    };
    switch (place) {
        case Place::Values:
            values = TankWaterReadout::AddTo(at);
            values->chosen = openParameter;
            return values->Follow(tank);
        case Place::History:
            history = WaterChartPanel::AddTo(at);
            history->chosen = openParameter;
            history->Select(last.chartSet, last.chartPeriod);
            return history->Follow(tank);
        case Place::Filters: filters = FiltersPage::AddTo(at); return filters->Show(tank);
        case Place::Devices: devices = RegulationPage::AddTo(at); return devices->Show(tank);
        case Place::Inhabitants:
            inhabitants = PageTabs::AddTo(at, InhabitantPages::Tabs());
            inhabitants->Select(last.inhabitantsTab);   // first, so that no other page is built
            return inhabitants->Bind(tank);
    }
}

// Pages that were never opened are null and leave their saved choices as they were. The check for
// the chart returns early, so anything that doesn't depend on it has to be saved above.
void TankDetailsScreen::OnClosing() {
    auto& last = Context().Resolve<ListSettings>().tankDetails;
    last.waterView = waterViews->Selected();
    if (inhabitants) last.inhabitantsTab = inhabitants->Selected();
    if (!history) return;
    last.chartSet = history->SelectedSet();
    last.chartPeriod = history->SelectedPeriod();
}

}
