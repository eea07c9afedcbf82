#include "ui/screens/title/SavedGamesPanel.h"
#include "core/texts/LocalizedText.h"
#include "motion/transitions/ViewTransition.h"
#include "ui/screens/title/TitlePanels.h"

namespace game {

using namespace engine;

Ref<SavedGamesPanel> SavedGamesPanel::AddTo(const Box& screen) {
    auto parts = TitlePanels::AddPanel(screen, "SavedGames");
    auto panel = parts.box.Add<SavedGamesPanel>();
    panel->titleLabel = parts.titleLabel;
    panel->backButton = parts.backButton;
    panel->list = parts.box.Scroll({.spacing = Style::Tight});
    for (std::size_t slot = 0; slot < AllSaveSlots.size(); ++slot) {
        auto row = SaveSlotRow::AddTo(Box(panel->list->content->GetGameObject()));
        row->chosen = [panel = panel.Get()](SaveSlotRow& chosen) { panel->Choose(chosen); };
        panel->rows.push_back(row);
    }
    return panel;
}

Ref<ViewTransition> SavedGamesPanel::CreateTransition() { return FadeOfObject(Style::PanelTime); }

void SavedGamesPanel::SetRows(const std::vector<SaveSlotRowData>& data) {
    titleLabel->Show(LocalizedText::Create("Game.SavedGamesTitle", Context()));
    for (std::size_t slot = 0; slot < rows.size(); ++slot) rows[slot]->SetData(data.at(slot));
    auto isChosen = [](auto& row) { return row->IsChosen() && IsLoadable(row->GetData().state); };
    if (std::ranges::any_of(rows, isChosen)) return;
    auto shown = std::ranges::find_if(data, [](auto& row) { return row.isCurrent && IsLoadable(row.state); });
    if (shown == data.end()) shown = std::ranges::find_if(data, [](auto& row) { return IsLoadable(row.state); });
    if (shown != data.end()) Choose(*rows.at(std::size_t(shown - data.begin())));
}

void SavedGamesPanel::Choose(SaveSlotRow& chosen) {
    for (auto& row : rows) row->SetChosen(row.Get() == &chosen);
}

void SavedGamesPanel::LateUpdate() {
    // as high as its rows, until they have to scroll
    const auto height = std::min(list->content->GetRect().height, TitlePanels::MaxContentHeight);
    auto element = list->GetGameObject().GetComponent<LayoutElement>();
    if (element->preferred.y == height) return;
    element->preferred.y = height;
    list->GetGameObject().GetComponent<RectMask>()->fade = list->content->GetRect().height > height ? Style::Small : 0;
    Stack::MarkLayoutChanged(list->GetGameObject());
}

}
