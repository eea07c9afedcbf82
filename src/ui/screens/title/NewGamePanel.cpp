#include "ui/screens/title/NewGamePanel.h"
#include "core/texts/LocalizedText.h"
#include "engine/ui/events/EventSystem.h"
#include "motion/transitions/ViewTransition.h"
#include "ui/screens/title/GameKindTexts.h"
#include "ui/screens/title/TitlePanels.h"
#include "ui/views/GameSign.h"

namespace game {

using namespace engine;

static constexpr float RingSize = 22, DotSize = 8;
static constexpr float EdgeWidth = 1.5f;

static NewGamePanel::Choice AddChoice(const Box& card, std::optional<GameKind> kind = {}) {
    NewGamePanel::Choice choice;
    choice.surface = card.Object().GetComponent<Image>();
    choice.button = card.Add<Button>();
    choice.button->SetTargetGraphic(choice.surface);
    choice.button->SetColors({.highlighted = {1, 1, 1, 1.9f}, .pressed = {1, 1, 1, 0.6f}, .fadeDuration = Style::HoverTime});
    auto head = card.Row();
    if (kind) choice.sign = head.Symbol(GameSign::Of(*kind).icon);
    choice.title = head.Label(TextLook::Heading, {}, {.grow = 1});
    auto ring = head.Part("Ring", {RingSize, RingSize});
    choice.ring = ring.Surface(Style::Field, RingSize / 2);
    choice.ring->raycastTarget = false;
    choice.ring->look.borderWidth = EdgeWidth;
    choice.dot = ring.Part("Dot", {DotSize, DotSize}).Surface(Style::OnAccent, DotSize / 2);
    choice.dot->raycastTarget = false;
    choice.hint = card.Paragraph(TextLook::Caption);
    return choice;
}

static void ShowChoice(const NewGamePanel::Choice& choice, bool isChosen, bool isGroup = false) {
    choice.ring->SetColor(isChosen ? Style::Accent : Style::Field);
    choice.ring->look.border = isChosen ? Color::clear : Style::SoftInk;
    choice.ring->SetDirty();
    choice.dot->GetGameObject().SetActive(isChosen);
    if (isGroup) return;
    choice.surface->SetColor(isChosen ? Style::Chosen : Style::Card);
    choice.surface->look.border = isChosen ? Style::ChosenEdge : Color::clear;
    choice.surface->look.borderWidth = EdgeWidth;
    choice.surface->SetDirty();
}

Ref<NewGamePanel> NewGamePanel::AddTo(const Box& screen) {
    constexpr Arrangement CardLook{.spacing = Style::Tight, .padding = Style::Medium};
    auto [box, back, title] = TitlePanels::AddPanel(screen, "NewGame");
    auto panel = box.Add<NewGamePanel>();
    panel->titleLabel = title;
    panel->backButton = back;

    panel->nameLabel = box.Label(TextLook::Heading);
    panel->nameEditor = NameFieldEditor::AddTo(box, NameFieldKind::NewGame);
    panel->nameEditor->label->GetGameObject().SetActive(false);

    panel->kindLabel = box.Label(TextLook::Heading);
    auto free = box.Card({.padding = Style::Medium});
    panel->freePlay = AddChoice(free);
    auto pair = free.Row();
    pair.Object().GetComponent<Stack>()->stretchesBreadth = true;
    auto halfCard = CardLook;
    halfCard.extent = {.width = 1, .height = 132, .grow = 1};   // a row measures wrapped texts at its whole width
    for (auto kind : {GameKind::Simulation, GameKind::Relaxed}) panel->kinds[std::size_t(kind)] = AddChoice(pair.Card(halfCard), kind);
    panel->kinds[std::size_t(GameKind::Staged)] = AddChoice(box.Card(CardLook), GameKind::Staged);

    auto foot = box.Row({.spacing = Style::Medium});
    panel->summaryLabel = foot.Label(TextLook::Caption, {}, {.width = 1, .grow = 1});
    panel->startButton = foot.Action({}, ButtonLook::Main, {}, Icon::Play);

    panel->freePlay.button->onClick.Add(Bind<&NewGamePanel::OnSimulation>(panel.Get()));
    panel->kinds[0].button->onClick.Add(Bind<&NewGamePanel::OnSimulation>(panel.Get()));
    panel->kinds[1].button->onClick.Add(Bind<&NewGamePanel::OnRelaxed>(panel.Get()));
    panel->kinds[2].button->onClick.Add(Bind<&NewGamePanel::OnStaged>(panel.Get()));
    panel->startButton->onClick.Add(Bind<&NewGamePanel::OnStart>(panel.Get()));
    return panel;
}

Ref<ViewTransition> NewGamePanel::CreateTransition() { return FadeOfObject(Style::PanelTime); }

void NewGamePanel::OnShown() {
    if (!name_) nameEditor->SetName(this, name_.emplace(Context()).Name());
    auto show = [&](TextLabel& label, std::string_view key) { label.Show(LocalizedText::Create(key, Context())); };
    auto showChoice = [&](const Choice& choice, const GameKindTexts& texts) {
        show(*choice.title, texts.name);
        show(*choice.hint, texts.hint);
    };
    show(*titleLabel, "Game.NewHeading");
    show(*nameLabel, "Game.NameHeading");
    show(*kindLabel, "Game.KindHeading");
    show(*startButton->label, "Button.Start");
    showChoice(freePlay, FreePlayTexts);
    for (auto kind : AllGameKinds) showChoice(kinds[std::size_t(kind)], TextsOf(kind));
    SetKind(kind_);
}

void NewGamePanel::Choose(GameKind kind) {
    EventSystem::Current().Select(nullptr);   // Return starts the game, and doesn't choose again
    SetKind(kind);
}

void NewGamePanel::SetKind(GameKind kind) {
    kind_ = kind;
    ShowChoice(freePlay, IsUnstaged(kind), true);
    for (auto each : AllGameKinds) {
        auto& choice = kinds[std::size_t(each)];
        ShowChoice(choice, each == kind);
        choice.sign->SetColor(GameSign::Of(each, each == kind).colour);
    }
    summaryLabel->Show(LocalizedText::Create(TextsOf(kind).summary, Context()));
}

}
