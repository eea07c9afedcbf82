#include "ui/screens/water/InfluenceList.h"

namespace game {

using namespace engine;

static constexpr SortedListId ListId = 22;

static Ref<InfluenceCell> MakeCell(const Box& row) {
    auto cell = ListCell::AddTo<InfluenceCell>(row, {.sign = Icon::ArrowUp});
    cell->amount = row.Label(TextLook::Body);
    return cell;
}

static void FillCell(InfluenceCell& cell, const Ref<Influence>& influence) {
    cell.title->Show(influence->name);
    cell.amount->Show(influence->amount);
    cell.amount->GetGameObject().SetActive(!cell.amount->GetText().empty());
    cell.amount->SetColor(influence->isNoticeable ? Style::Ink : Style::SoftInk);
    cell.sign->GetGameObject().SetActive(influence->isNoticeable);
    cell.sign->SetText(TextOf(influence->change > 0 ? Icon::ArrowUp : Icon::ArrowDown));
}

Ref<InfluenceList> InfluenceList::AddTo(const Box& at, bool hasAmounts) {
    auto column = at.Column({.extent = {.width = 1, .grow = 1}});
    auto view = column.Add<InfluenceList>();
    view->heading_ = column.Label(TextLook::Heading);
    view->list_ = SortedList<Ref<Influence>, InfluenceCell>::AddTo(column, {.rowHeight = Style::ControlHeight}, MakeCell, FillCell);
    view->list_->headers->GetGameObject().SetActive(hasAmounts);
    view->list_->sort = [list = view.Get()](auto& items, SortCode code) { list->Sort(items, code); };
    view->list_->list->chosen = [list = view.Get()](const Ref<Influence>& influence) {
        list->list_->list->Choose({});   // it leads elsewhere, where the same item may be listed
        if (list->chosen) list->chosen(influence->key);
    };
    return view;
}

void InfluenceList::Show(const Text& heading, InfluenceItems items, bool keepsPlace) {
    if (!isFollowing_) list_->Follow({.id = ListId});
    isFollowing_ = true;
    heading_->Show(heading);
    list_->SetItems(std::move(items), keepsPlace);
}

void InfluenceList::Sort(InfluenceItems& items, SortCode code) const {
    if (auto direction = SortColumns::DirectionOf(code, SortColumn::Effect)) {
        const bool isRising = *direction == SortDirection::Ascending;
        std::ranges::stable_sort(items, [&](auto& a, auto& b) { return isRising ? a->change < b->change : a->change > b->change; });
    }
    if (auto direction = SortColumns::DirectionOf(code, SortColumn::Name)) {
        std::vector<Text> names;
        for (auto& item : items) names.push_back(item->name);
        InfluenceItems sorted;
        for (auto index : SortedIndices(names, Context(), *direction)) sorted.push_back(items[index]);
        items = std::move(sorted);
    }
}

}
