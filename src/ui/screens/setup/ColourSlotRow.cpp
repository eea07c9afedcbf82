#include "ui/screens/setup/ColourSlotRow.h"
#include "core/texts/LocalizedText.h"
#include "ui/dialogs/ColourPicker.h"
#include "ui/panels/UiManager.h"

namespace game {

using namespace engine;

Ref<ColourSlotRow> ColourSlotRow::AddTo(const Box& at) {
    auto line = at.Row({.spacing = Style::Medium});
    auto row = line.Add<ColourSlotRow>();
    auto addSwatch = [&](Ref<Image>& surface, Ref<HoverView>& hover) {
        auto swatch = line.Part("Swatch", {.width = SwatchWidth, .height = 36});
        surface = swatch.Surface(Color::white, Style::SmallRadius);
        surface->look.border = Style::Edge;
        hover = swatch.Add<HoverView>();
        return swatch;
    };
    addSwatch(row->base_, row->baseHover_);
    auto tint = addSwatch(row->tint_, row->tintHover_);
    auto button = tint.Add<Button>();
    button->group = tint.Add<CanvasGroup>();
    button->SetTargetGraphic(row->tint_);
    button->onClick.Add(Bind<&ColourSlotRow::OnTintClicked>(row.Get()));
    row->weight_ = line.Slider();
    row->weight_->SetRange(0, 1);
    row->weight_->onValueChanged.Add(Bind<&ColourSlotRow::OnWeightMoved>(row.Get()));
    row->weightHover_ = row->weight_->GetGameObject().AddComponent<HoverView>();
    return row;
}

void ColourSlotRow::SetEntry(const ColourSlotEntry& entry) {
    entry_ = entry;
    base_->SetColor(entry.baseColour);
    tint_->SetColor(entry.tint);
    weight_->SetValueWithoutNotify(entry.weight);
    baseHover_->hoverText = LocalizedText::Create("Colour.Original", Context());
    tintHover_->hoverText = LocalizedText::Create("Colour.New", Context());
    weightHover_->hoverText = LocalizedText::Create("Colour.Amount", Context());
}

void ColourSlotRow::OnTintClicked() {
    auto request = New<ColourPickerRequest>(Context());
    request->startColour = entry_.tint;
    request->chosen = [self = WeakRef(this)](Color32 colour) {
        auto row = self.Lock();
        if (!Alive(row) || colour == row->entry_.tint) return;
        row->entry_.tint = colour;
        if (row->entry_.weight == 0) row->entry_.weight = 1;   // else it wouldn't show
        row->SetEntry(row->entry_);
        if (row->tintChanged) row->tintChanged();
    };
    Context().Resolve<UiManager>().Open(request);
}

void ColourSlotRow::OnWeightMoved(float weight) {
    entry_.weight = weight;
    if (weightChanged) weightChanged();
}

}
