#include "ui/lists/SortedList.h"
#include "core/ServiceContainer.h"
#include "tank/TankListSettings.h"

namespace game {

template <class Use> void SortedListView::UseSettings(Use use) const {
    if (!id_) return;
    if (!isOfTank_) use(Context().Resolve<ListSettings>());
    else if (auto tank = tank_.Lock()) use(tank->GetListSettings());
}

void SortedListView::Connect() {
    headers->clicked = [this](SortColumn column) { OnHeaderClicked(column); };
    filters->changed = [this] { OnFilterChanged(); };
}

void SortedListView::Follow(const SortedListSource& source) {
    OnDisable();
    Clear();
    id_ = source.id;
    isOfTank_ = bool(source.tank);
    tank_ = source.tank;
    screen_ = source.screen;
    headers->SetColumns(SortColumns::Of(source.id));
    headers->ShowOrder(shownCode_ = GetSortCode());
    filters->SetGroups(source.groups);
    ShowFiltered();
    if (screen_) GetListView().RestorePlace(Context().Resolve<ListSettings>().places[{*screen_, *id_}]);
    if (IsActiveAndEnabled()) OnEnable();
}

SortCode SortedListView::GetSortCode() const {
    auto code = SortCode::Default;
    UseSettings([&](auto& settings) { code = settings.SortCodeOf(*id_).Value(); });
    return code;
}

void SortedListView::OnEnable() {
    UseSettings([&](auto& settings) { settings.SortCodeOf(*id_).Subscribe(Bind<&SortedListView::OnSortCodeChanged>(this)); });
    if (GetSortCode() != shownCode_) OnSortCodeChanged();
    if (id_) ShowFiltered();   // another screen may have changed the filter meanwhile
}

void SortedListView::OnDisable() {
    UseSettings([&](auto& settings) { settings.SortCodeOf(*id_).Unsubscribe(Bind<&SortedListView::OnSortCodeChanged>(this)); });
    SavePlace();
}

void SortedListView::SavePlace() const {
    if (screen_) Context().Resolve<ListSettings>().places[{*screen_, *id_}] = GetListView().CapturePlace();
}

void SortedListView::OnHeaderClicked(SortColumn column) {
    UseSettings([&](auto& settings) { settings.SetSortCode(*id_, SortColumns::Next(GetSortCode(), column)); });
    if (sorted) sorted();
}

void SortedListView::OnSortCodeChanged() {
    headers->ShowOrder(shownCode_ = GetSortCode());
    ShowSorted();
}

void SortedListView::OnFilterChanged() {
    if (filtered) filtered();
    ShowFiltered();
}

}
