#include "ui/screens/title/SaveSlotRow.h"
#include "core/texts/LocalizedText.h"
#include "records/naming/NamedItemField.h"
#include "settings/player/IPlayerSettings.h"

namespace game {

using namespace engine;

static constexpr float FactsWidth = 250;
static constexpr float ChosenEdgeWidth = 1.5f;

Ref<SaveSlotRow> SaveSlotRow::AddTo(const Box& list) {
    auto card = list.Card({.spacing = Style::Small, .padding = Style::Medium});
    auto row = card.Add<SaveSlotRow>();
    row->button = card.Add<Button>();
    row->button->SetTargetGraphic(card.Object().GetComponent<Image>());
    row->button->SetColors({.highlighted = {1, 1, 1, 1.9f}, .pressed = {1, 1, 1, 0.6f}, .fadeDuration = Style::HoverTime});

    auto head = card.Row({.spacing = Style::Medium});
    auto names = head.Column({.spacing = Style::Tight, .extent = {.width = 1, .grow = 1}});
    row->nameLabel = names.Label(TextLook::Heading);
    row->nameEditor = NameFieldEditor::AddTo(names, NameFieldKind::Game);
    row->nameEditor->label->GetGameObject().SetActive(false);   // the list says what it is
    row->noteLabel = names.Paragraph(TextLook::Caption);
    row->factsLabel = head.Paragraph(TextLook::Caption, {}, {.width = FactsWidth});
    row->deleteProblemButton = head.IconAction(Icon::Delete);

    auto actions = card.Row();
    row->actions = &actions.Object();
    row->playButton = actions.Action({}, ButtonLook::Main, {}, Icon::Play);
    actions.Space();
    row->copyButton = actions.Action({}, ButtonLook::Quiet, {}, Icon::Copy);
    row->deleteButton = actions.Action({}, ButtonLook::Quiet, {}, Icon::Delete);
    row->deleteHint = row->deleteButton->GetGameObject().AddComponent<HoverView>();

    row->button->onClick.Add(Bind<&SaveSlotRow::OnClick>(row.Get()));
    row->playButton->onClick.Add(Bind<&SaveSlotRow::OnPlay>(row.Get()));
    row->copyButton->onClick.Add(Bind<&SaveSlotRow::OnCopy>(row.Get()));
    row->deleteButton->onClick.Add(Bind<&SaveSlotRow::OnDelete>(row.Get()));
    row->deleteProblemButton->onClick.Add(Bind<&SaveSlotRow::OnDelete>(row.Get()));
    return row;
}

void SaveSlotRow::SetData(const SaveSlotRowData& data) {
    data_ = data;
    auto& settings = Context().Resolve<IPlayerSettings>();
    nameEditor->SetName(&settings, settings.GetNamedItem(data.slot).Name());
    auto textOf = [&](std::string_view key) { return LocalizedText::Create(key, Context()); };
    playButton->label->Show(textOf("Button.Play"));
    copyButton->label->Show(textOf("Button.Copy"));
    deleteButton->label->Show(textOf("Button.Delete"));
    Refresh();
}

void SaveSlotRow::SetChosen(bool isChosen) {
    isChosen_ = isChosen;
    Refresh();
}

void SaveSlotRow::Refresh() {
    const bool isLoadable = game::IsLoadable(data_.state);
    const bool isOpen = isLoadable && isChosen_;
    const bool isOlder = data_.state == SlotState::Older;
    GetGameObject().SetActive(data_.state != SlotState::Empty);

    nameLabel->Show(Context().Resolve<IPlayerSettings>().GetNamedItem(data_.slot).Name().GetText());
    nameLabel->GetGameObject().SetActive(isLoadable && !isOpen);
    nameEditor->GetGameObject().SetActive(isOpen);
    noteLabel->Show(isOlder ? LocalizedText::Create("Game.OlderSlot", Context()) : data_.facts);
    noteLabel->SetColor(isOlder ? Style::Warning : Style::Danger);
    noteLabel->GetGameObject().SetActive(isOlder || !isLoadable);
    factsLabel->Show(data_.facts);
    factsLabel->GetGameObject().SetActive(isLoadable);
    deleteProblemButton->GetGameObject().SetActive(!isLoadable);
    actions->SetActive(isOpen);
    copyButton->SetInteractable(data_.hasFreeSlot);
    deleteButton->SetInteractable(!data_.isRunning);
    deleteHint->hoverText = data_.isRunning ? LocalizedText::Create("Game.DeleteCurrent", Context()) : Text();

    auto surface = GetGameObject().GetComponent<Image>();
    surface->SetColor(isOpen ? Style::Chosen : Style::Card);
    surface->look.border = isOpen ? Style::ChosenEdge : Color::clear;
    surface->look.borderWidth = ChosenEdgeWidth;
    surface->SetDirty();
}

void SaveSlotRow::OnClick() {
    if (game::IsLoadable(data_.state) && !isChosen_) chosen(*this);
}

Text SaveSlotRow::GetHoverText() const {
    if (!game::IsLoadable(data_.state)) return {};
    return LocalizedText::Create(isChosen_ ? "Game.SelectedSlotHint" : "Game.SelectSlotHint", Context());
}

}
