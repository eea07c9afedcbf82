#include "ui/screens/pickers/WaterFilterPickerScreen.h"
#include "modules/filters/WaterFilterTexts.h"
#include "text/messages/Lines.h"
#include "ui/picking/PickerRows.h"

namespace game {

/// The rows of the picker with more parts.
static ListFacts<WaterFilterLink> ListSizedFilters() {
    auto facts = PickerRows::WaterFilters;
    facts.addParts = [](const Box& row) { FilterSizeView::AddTo(row); };
    return facts;
}

void WaterFilterPickerScreen::Build(engine::GameObject& object) {
    auto screen = object.AddComponent<WaterFilterPickerScreen>().Get();
    static const auto Rows = ListSizedFilters();
    screen->AddParts(DialogPanel(object, {.width = 1000, .height = 640}), Rows);
    screen->list->filled = [screen](PickerRowView& row, const Ref<WaterFilterLink>& filter) { screen->FillRow(row, filter); };
}

WaterFilterSizeClass WaterFilterPickerScreen::SizeOf(const WaterFilterLink& filter) const {
    auto set = sizes_.find(&filter);
    if (set != sizes_.end()) return set->second;
    auto tank = Request().tank.Lock();
    return tank ? ClassifySize(tank->GetShape().GetEquipmentShape()) : WaterFilterSizeClass::SmallTank;
}

void WaterFilterPickerScreen::FillRow(PickerRowView& row, const Ref<WaterFilterLink>& filter) {
    using namespace WaterFilterTexts;
    const auto kind = filter->GetOrCreate()->kind;
    const auto size = SizeOf(*filter);
    auto view = row.GetGameObject().GetComponent<FilterSizeView>();
    view->Show(size);
    view->sized = [this, filter](WaterFilterSizeClass chosen) {
        sizes_[filter.Get()] = chosen;
        list->Rows().RefreshCells();
    };
    view->chosen = [this, filter] { Choose(filter); };
    auto slots = LocalizedText::Create("Filter.Slots", Context(), TextParam::FromInt(FactsOf(kind).slotCount));
    row.hoverText = Lines::Create(Title(kind, Form::Long, Context()), LimitText(size, Context()), Note(kind, Form::Long, Context()), slots);
}

void WaterFilterPickerScreen::Choose(const Ref<WaterFilterLink>& filter) {
    auto tank = Request().tank.Lock();
    auto game = tank ? tank->Owner() : nullptr;
    if (!game || IsClosing()) return;
    const auto size = SizeOf(*filter);
    auto& facts = FactsOf(filter->GetOrCreate()->kind);
    WaterFilter::Seed seed{filter, {.sizeClass = size, .level = facts.DefaultLevel(size), .subLevels = facts.DefaultSubLevels(size)}};
    Answer(New<WaterFilter>(game, seed));
}

}
