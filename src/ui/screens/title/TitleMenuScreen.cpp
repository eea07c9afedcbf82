#include "ui/screens/title/TitleMenuScreen.h"
#include "api/IGameControls.h"
#include "api/IGameStateService.h"
#include "core/IActionScheduler.h"
#include "core/services/IAppServices.h"
#include "core/texts/LocalizedText.h"
#include "settings/options/IOptionsService.h"
#include "text/messages/GameMessages.h"
#include "text/messages/OutcomeText.h"
#include "ui/dialogs/TaskProgressScreen.h"
#include "ui/kit/EdgeShade.h"
#include "ui/panels/OptionsRequest.h"
#include "ui/panels/UiManager.h"

namespace game {

using namespace engine;

// The prefab

static Ref<TextButton> AddEntry(const Box& menu, Icon icon, ButtonLook look = ButtonLook::Quiet) {
    constexpr float Height = 60, MainHeight = 68;
    auto button = menu.Action({}, look, {.height = look == ButtonLook::Main ? MainHeight : Height}, icon);
    button->GetGameObject().GetComponent<Stack>()->packing = 0;
    auto textLook = button->label->GetLook();
    textLook.fontSize = Style::MenuSize;
    button->label->SetLook(textLook);
    return button;
}

static Box AddMenu(const Box& screen) {
    constexpr float Width = 900;
    auto column = screen.Column({.spacing = Style::Large});
    column.Rect().SetPivot({0, 0.5f});
    column.Rect().SetAnchors({0, 0.5f}, {0, 0.5f});
    column.Rect().SetSizeDelta({Width, 0});
    column.Rect().SetAnchoredPosition({Style::TitleMargin, 0});
    column.Object().GetComponent<Stack>()->fitsContent = true;
    return column;
}

static Ref<TextLabel> AddVersion(const Box& screen) {
    auto label = screen.Label(TextLook::Caption);
    auto& rect = label->GetRectTransform();
    rect.SetPivot({0, 0});
    rect.SetAnchors({0, 0}, {0, 0});
    rect.SetSizeDelta({Style::SidePanelWidth, Style::Large});
    rect.SetAnchoredPosition({Style::TitleMargin, Style::ScreenMargin});
    return label;
}

void TitleMenuScreen::Build(GameObject& object) {
    constexpr float ShadeWidth = 1050, MenuWidth = 380;
    auto screen = object.AddComponent<TitleMenuScreen>();
    screen->coversTank = true;
    Box box(object);
    box.Add<CanvasGroup>();
    box.Surface(Color::clear);   // the game behind it gets no clicks
    auto ground = box.Part("Ground");
    ground.Rect().Stretch();
    ground.Surface(Style::Ground);
    screen->ground = &ground.Object();
    EdgeShade::AddTo(box, ShadeWidth);

    auto column = AddMenu(box);
    screen->menu = &column.Object();
    screen->titleLabel = column.Label(TextLook::Display);
    auto entries = column.Row().Column({.spacing = Style::Tight, .extent = {.width = MenuWidth}});
    screen->continueButton = AddEntry(entries, Icon::Play, ButtonLook::Main);
    screen->beginButton = AddEntry(entries, Icon::Plus, ButtonLook::Main);
    screen->savedGamesButton = AddEntry(entries, Icon::Folder);
    screen->newGameButton = AddEntry(entries, Icon::Plus);
    screen->optionsButton = AddEntry(entries, Icon::Sliders);
    screen->quitButton = AddEntry(entries, Icon::Power);

    screen->savedGamesPanel = SavedGamesPanel::AddTo(box);
    screen->newGamePanel = NewGamePanel::AddTo(box);
    screen->versionLabel = AddVersion(box);

    // looks like the progress screen, which takes its place
    auto wait = box.Part("Wait");
    wait.Rect().Stretch();
    auto waitPanel = DialogPanel(wait.Object(), {.width = TaskProgressScreen::PanelWidth});
    screen->waitLabel = waitPanel.Label(TextLook::Heading);
    waitPanel.Part("Track", {.height = Style::TrackHeight}).Surface(Style::Track, Style::TrackHeight / 2);
    screen->waitOverlay = &wait.Object();
    wait.Object().SetActive(false);

    auto self = screen.Get();
    screen->continueButton->onClick.Add(Bind<&TitleMenuScreen::OnContinue>(self));
    screen->beginButton->onClick.Add(Bind<&TitleMenuScreen::OnNewGame>(self));
    screen->savedGamesButton->onClick.Add(Bind<&TitleMenuScreen::OnSavedGames>(self));
    screen->newGameButton->onClick.Add(Bind<&TitleMenuScreen::OnNewGame>(self));
    screen->optionsButton->onClick.Add(Bind<&TitleMenuScreen::OnOptions>(self));
    screen->quitButton->onClick.Add(Bind<&TitleMenuScreen::OnQuit>(self));
    screen->savedGamesPanel->backButton->onClick.Add(Bind<&TitleMenuScreen::OnBack>(self));
    screen->newGamePanel->backButton->onClick.Add(Bind<&TitleMenuScreen::OnBack>(self));
    screen->newGamePanel->create = [self](GameKind kind, const Text& name) { self->Create(kind, name); };
    for (auto& row : screen->savedGamesPanel->rows) {
        row->play = [self](SaveSlot slot) { self->Play(slot); };
        row->copy = [self](SaveSlot slot) { self->Copy(slot); };
        row->remove = [self](SaveSlot slot) { self->AskToDelete(slot); };
    }
}

// What it shows

void TitleMenuScreen::Refresh() {
    const bool isFirst = !games_;
    if (isFirst) {
        games_.emplace(Context());
        dialogs_ = New<Dialogs>(Context());
    }
    games_->Refresh();
    ShowTexts();
    SetPage(page_);
    if (!isFirst) return;

    OpenShowcase();
    if (Request().opening != TitleOpening::AtStart) return;
    const auto totals = games_->GetTotals();
    SaveSurvey survey{.loadableCount = totals.loadable};
    if (totals.loadable > 0) {
        survey.minVersion = totals.minVersion;
        survey.maxVersion = totals.maxVersion;
    }
    Context().Resolve<IGameControls>().ReportSaveSurvey(survey);
    if (totals.loadable > 0 && Context().Resolve<IOptionsService>().IsOn(OptionKind::StartWatching)) OnContinue();
}

void TitleMenuScreen::ShowTexts() {
    auto show = [&](TextLabel& label, std::string_view key) { label.Show(LocalizedText::Create(key, Context())); };
    show(*titleLabel, "Game.Title");
    show(*continueButton->label, "Button.Continue");
    show(*savedGamesButton->label, "Game.SavedGamesTitle");
    for (auto& button : {beginButton, newGameButton}) show(*button->label, "Game.NewHeading");
    show(*optionsButton->label, "Action.Options");
    show(*quitButton->label, "Button.Quit");
    show(*waitLabel, "Common.ProgressTitle");
    versionLabel->Show(ProgramVersionText(Context().Resolve<IAppServices>().GetVersion(), Context()));
}

void TitleMenuScreen::ShowSlots() {
    const auto totals = games_->GetTotals();
    const bool hasFreeSlot = totals.nonEmpty < int(AllSaveSlots.size());
    const bool canContinue = totals.loadable > 0 || Request().opening == TitleOpening::FromGame;
    const bool beginsFirst = !canContinue && hasFreeSlot;
    continueButton->SetInteractable(canContinue);
    continueButton->GetGameObject().SetActive(!beginsFirst);
    beginButton->GetGameObject().SetActive(beginsFirst);
    newGameButton->GetGameObject().SetActive(!beginsFirst);
    savedGamesButton->SetInteractable(totals.nonEmpty > 0);
    newGameButton->SetInteractable(hasFreeSlot);

    const auto current = Context().Resolve<IGameStateService>().Settings().slot;
    std::vector<SaveSlotRowData> rows;
    for (auto slot : AllSaveSlots) {
        const auto state = games_->StateOf(slot);
        Text facts = PlainText::Empty();
        if (IsLoadable(state)) facts = games_->FactsOf(slot);
        else if (state != SlotState::Empty)
            facts = LocalizedText::Create(state == SlotState::Newer ? "Game.NewerSlot" : "Game.UnreadableSlot", Context());
        rows.push_back({.slot = slot,
                        .state = state,
                        .facts = facts,
                        .hasFreeSlot = hasFreeSlot,
                        .isCurrent = slot == current,
                        .isRunning = games_->IsRunning(slot)});
    }
    savedGamesPanel->SetRows(rows);
}

void TitleMenuScreen::SetPage(Page page) {
    if (page == Page::SavedGames) games_->Refresh();
    page_ = page == Page::SavedGames && games_->GetTotals().nonEmpty == 0 ? Page::Menu : page;
    ShowSlots();
    menu->SetActive(page_ == Page::Menu);
    if (page_ == Page::SavedGames) savedGamesPanel->Show();
    else savedGamesPanel->Hide();
    if (page_ == Page::NewGame) newGamePanel->Show();
    else newGamePanel->Hide();
}

void TitleMenuScreen::Update() {
    if (IsClosing()) return;
    const bool isCovered = Context().Resolve<UiManager>().Topmost() != this;
    versionLabel->GetGameObject().SetActive(page_ == Page::Menu && !isCovered);
    if (page_ == Page::NewGame && IsReturnPressed()) newGamePanel->startButton->onClick.Raise();
}

void TitleMenuScreen::ShowCoveredScreens(bool areShown) {
    for (auto& screen : Context().Resolve<UiManager>().OpenScreens()) {
        auto group = screen->GetGameObject().GetComponent<CanvasGroup>();
        if (screen.Get() != this && group) group->alpha = areShown ? 1 : 0;
    }
}

void TitleMenuScreen::OpenShowcase() {
    isShowcaseOpen_ = true;
    ShowCoveredScreens(false);
    Context().Resolve<IGameControls>().OpenShowcase([this] { ground->SetActive(false); });
}

void TitleMenuScreen::CloseShowcase() {
    if (!isShowcaseOpen_ || IsQuitting()) return;
    isShowcaseOpen_ = false;
    ShowCoveredScreens(true);
    Context().Resolve<IGameControls>().CloseShowcase();
}

// What the player can do

bool TitleMenuScreen::AllowsClosing() {
    if (isLeaving_) return false;
    if (page_ != Page::Menu) {
        SetPage(Page::Menu);
        return false;
    }
    auto textOf = [&](std::string_view key) { return LocalizedText::Create(key, Context()); };
    dialogs_->Ask({.title = textOf("Game.QuitTitle"),
                   .text = textOf("Game.QuitFromMenuQuestion"),
                   .firstCaption = textOf("Button.Quit"),
                   .secondCaption = textOf("Button.Stay"),
                   .first = [self = Ref(this)] { self->OnQuit(); }});
    return false;
}

void TitleMenuScreen::Leave(std::function<void()> start) {
    if (isLeaving_) return;
    isLeaving_ = true;
    waitOverlay->SetActive(true);
    auto leave = [self = Ref(this), start = std::move(start)] {
        self->CloseShowcase();
        self->ground->SetActive(true);   // the tank is still empty
        if (start) start();
        self->Close();
    };
    // the second pass comes after a frame that shows the overlay
    auto& scheduler = Context().Resolve<IActionScheduler>();
    scheduler.Post([&scheduler, leave] { scheduler.Post(leave); });
}

void TitleMenuScreen::OnContinue() {
    if (isLeaving_) return;
    if (Request().opening == TitleOpening::FromGame) return Leave({});
    if (!games_->TryChooseLatest()) return SetPage(page_);
    Leave([&games = Context().Resolve<IGameStateService>()] { games.Load(); });
}

void TitleMenuScreen::Play(SaveSlot slot) {
    if (isLeaving_) return;
    if (games_->IsRunning(slot)) return Leave({});
    if (!games_->TryChoose(slot)) return SetPage(page_);
    Leave([&games = Context().Resolve<IGameStateService>()] { games.Load(); });
}

void TitleMenuScreen::Create(GameKind kind, const Text& name) {
    if (isLeaving_) return;
    if (!games_->TryPrepareNew(kind, name)) return SetPage(page_);
    Leave([&games = Context().Resolve<IGameStateService>()] { games.NewGame(OpeningScreen::Show); });
}

void TitleMenuScreen::Copy(SaveSlot slot) {
    games_->Copy(slot);
    SetPage(Page::SavedGames);
}

void TitleMenuScreen::AskToDelete(SaveSlot slot) {
    const auto facts = IsLoadable(games_->StateOf(slot)) ? games_->FactsOf(slot) : Text();
    const auto name = Context().Resolve<IPlayerSettings>().GetNamedItem(slot).Name().GetText();
    dialogs_->AskTwice(DeleteGameQuestion(name, facts, Context()), "Game.DeleteWarning", [self = Ref(this), slot] {
        self->games_->Delete(slot);
        self->SetPage(Page::SavedGames);
    });
}

void TitleMenuScreen::OnOptions() { Context().Resolve<UiManager>().Open(New<OptionsRequest>(Context())); }

void TitleMenuScreen::OnQuit() {
    auto& application = Context().Resolve<IAppServices>();
    const auto saved = Context().Resolve<IGameStateService>().TrySave(SaveUrgency::Forced);
    if (saved) return application.Quit();
    constexpr Message<Text> question{"Game.QuitUnsaved"};
    const auto reason = LocalizedText::Create(OutcomeText::KeyFor(saved.Kind()), Context());
    dialogs_->AskConfirmation(question(reason, Context()), [&application] { application.Quit(); });
}

}
