/*
 * Shows a tank's devices on two pages that share one way of following the tank. DevicePage
 * subscribes to the collections that a page names and to the equipment's time. The handlers only
 * set flags, and LateUpdate turns these into one call of ShowDevices or ShowTime. ShowDevices
 * hands each panel its device or null, while ShowTime only marks the panels as stale.
 */
#include "ui/screens/devices/DevicePages.h"
#include "tank/time/TankEquipment.h"
#include "ui/controllers/DeviceController.h"
#include "ui/views/DeviceRows.h"

namespace game {

using namespace engine;

// Every page

void DevicePage::Show(const Ref<ITank>& tank) {
    // Follow works on the tank that is held at that moment, so the old one has to be left before
    // it is replaced. The same tank again only redraws the devices.
    if (tank != tank_) {
        Follow(false);
        tank_ = tank;
        Follow(true);
    }
    ShowDevices();
}

// Adds or removes the same two handlers, so that each subscription has its counterpart. Without a
// tank there is nothing to do, which covers the first Show and the end of a page that never had
// one.
void DevicePage::Follow(bool subscribes) {
    if (!tank_) return;
    const Handler<> changed = Bind<&DevicePage::OnDevicesChanged>(this);
    Observe(*tank_, RowObserver(changed, subscribes));
    const TankEquipment::ChangeHandler older = Bind<&DevicePage::OnTimePassed>(this);
    if (subscribes) tank_->GetEquipment().AddChanged(older);
    else tank_->GetEquipment().RemoveChanged(older);
}

// The flags are cleared before drawing, so a change that is raised meanwhile counts for the next
// frame. Ten changes in one frame still lead to one redraw.
void DevicePage::LateUpdate() {
    const bool showsDevices = hasOtherDevices_, showsTime = isOlder_;
    hasOtherDevices_ = isOlder_ = false;
    if (showsDevices) ShowDevices();
    if (showsTime) ShowTime();
}

// Filters

static constexpr std::size_t FiltersPerRow = 3;

Ref<FiltersPage> FiltersPage::AddTo(const Box& at) {
    auto view = at.Scroll();
    auto page = view->GetGameObject().AddComponent<FiltersPage>();
    page->list_ = view;
    return page;
}

// Adds three cards at once. Each holds a filter's panel inside an inviting place, which offers to
// add a filter while it has no content. The tank is read at the click, so the cards stay valid
// when the page shows another one.
void FiltersPage::AddRow() {
    auto row = Box(list_->content->GetGameObject()).Row({.spacing = Style::Medium});
    row.Object().GetComponent<Stack>()->alignment = 0;   // at the top
    for (std::size_t i = 0; i < FiltersPerRow; ++i) {
        auto column = row.Column({.extent = {.width = 1, .grow = 1}});
        auto card = column.Card();
        auto inviting = InvitingPlace::AddTo(card, "Filter.AddHint");
        inviting->accepted = [this] { Context().Resolve<UiService>().devices->AssignWaterFilter(DevicePanels::AllDialogs, GetTank()); };
        auto filter = DevicePanel<WaterFilter, FilterMedium>::AddTo(inviting->Content(), DevicePanels::Filter);
        places_.push_back({&card.Object(), inviting, filter});
    }
}

void FiltersPage::Observe(const ITank& tank, const RowObserver& observe) const { observe(tank.GetWaterFilters().Items().Changes()); }

void FiltersPage::ShowDevices() {
    std::vector<DeviceRow<WaterFilter>> rows;
    if (auto& tank = GetTank()) {
        // a saved tank may have more filters than can be added
        auto& filters = tank->GetWaterFilters();
        // With a capacity of 4 and 5 filters this asks for max(4, 5) = 5 rows. AddRow then makes 6
        // cards, and the resize below gives the sixth a default row.
        rows = DeviceRowsOf(filters.Items().ToArray(), std::max(filters.GetCapacity(), filters.Items().Count()));
    }
    while (places_.size() < rows.size()) AddRow();
    // Cards are never removed. Those beyond the tank's rows get default ones, so that they don't
    // keep a filter of an earlier tank.
    rows.resize(places_.size());
    for (std::size_t i = 0; i < places_.size(); ++i) {
        places_[i].card->SetActive(rows[i].isOpen);
        places_[i].inviting->ShowContent(bool(rows[i].item));
        places_[i].filter->Show(GetTank(), rows[i].item);
    }
}

void FiltersPage::ShowTime() {
    for (auto& place : places_) place.filter->MarkStale();
}

// Other devices

static constexpr RegulatorKind ShownRegulators[] = {RegulatorKind::AirPump, RegulatorKind::CarbonDioxideFeeder, RegulatorKind::Thermostat};

Ref<RegulationPage> RegulationPage::AddTo(const Box& at) {
    auto view = at.Scroll();
    auto page = view->GetGameObject().AddComponent<RegulationPage>();
    Box content(view->content->GetGameObject());
    page->empty_ = content.Paragraph(TextLook::Body);
    page->empty_->Show(LocalizedText::Create("Device.NoneInTank", page->Context()));

    auto row = content.Row({.spacing = Style::Medium});
    row.Object().GetComponent<Stack>()->alignment = 0;   // at the top
    auto addColumn = [&] { return row.Column({.spacing = Style::Medium, .extent = {.width = 1, .grow = 1}}); };
    auto regulators = addColumn();
    // The panels have the order of ShownRegulators, which ShowDevices uses to pick the kind for
    // each index. Both arrays have to keep the same length.
    for (auto& regulator : page->regulators_) regulator = DevicePanel<Regulator>::AddTo(regulators.Card(), DevicePanels::AnyRegulator);
    page->dosing_ = DevicePanel<DosingUnit, DosingChannel>::AddTo(addColumn().Card(), DevicePanels::Dosing);
    auto changers = addColumn();
    page->changer_ = DevicePanel<WaterChanger, WaterChangerPlan>::AddTo(changers.Card(), DevicePanels::Changer);
    return page;
}

void RegulationPage::Observe(const ITank& tank, const RowObserver& observe) const {
    observe(tank.GetRegulators().Items().Changes());
    observe(tank.GetDosingUnits().Items().Changes());
    observe(tank.GetWaterChangers().Items().Changes());
}

// Gives null for an empty set, which hides the panel. Of several dosing units or changers, only
// the first is shown.
template <class Set> static typename Set::Item FirstOf(const Set& set) { return set.Items().IsEmpty() ? nullptr : set.Items()[0]; }

/// Returns the newest one of several.
static Ref<Regulator> FindRegulator(const ITank& tank, RegulatorKind kind) {
    // The loop doesn't stop at a match, so the last one in the list wins: with air pumps at 0 and
    // 2, it is the one at 2.
    Ref<Regulator> found;
    for (auto& regulator : tank.GetRegulators().Items())
        if (regulator->ModelKind() == kind) found = regulator;
    return found;
}

// The text for an empty page depends on what the panels show, not on what the tank has. A
// regulator of a kind that isn't in ShownRegulators doesn't hide it. Without a tank all panels get
// null and the text appears.
void RegulationPage::ShowDevices() {
    auto& tank = GetTank();
    bool isEmpty = true;
    auto show = [&](auto& panel, const auto& device) {
        panel->Show(tank, device);
        if (device) isEmpty = false;
    };
    for (std::size_t i = 0; i < regulators_.size(); ++i) show(regulators_[i], tank ? FindRegulator(*tank, ShownRegulators[i]) : nullptr);
    show(dosing_, tank ? FirstOf(tank->GetDosingUnits()) : nullptr);
    show(changer_, tank ? FirstOf(tank->GetWaterChangers()) : nullptr);
    empty_->GetGameObject().SetActive(isEmpty);
}

// Includes panels without a device, since all of them exist from AddTo on.
void RegulationPage::ShowTime() {
    for (auto& regulator : regulators_) regulator->MarkStale();
    dosing_->MarkStale();
    changer_->MarkStale();
}

}
