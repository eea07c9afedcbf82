/*
 * Runs the chooser: tabs and a list on the left, the card of the selected tank on the right.
 * Refresh settles the tab first, then the base class fills the list through LoadItems, which reads
 * tab_. Select passes the selection on to the card, and the buttons of the card come back through
 * Run, which answers the request or hands the work to a service. The last tab is kept in
 * ListSettings, so it outlives the screen. Callbacks that finish later hold a reference to the
 * screen, and those that would touch it check whether it is closing.
 */
#include "ui/screens/tanks/TankChooserScreen.h"
#include "api/IOperationQueue.h"
#include "api/ITally.h"
#include "steam/SteamService.h"
#include "tank/TankSet.h"
#include "text/keys/TankKeys.h"
#include "ui/controllers/TargetController.h"
#include "ui/service/UiService.h"
#include "ui/sharing/TankSharing.h"

namespace game {

using namespace engine;

void TankChooserScreen::Build(GameObject& object) {
    constexpr float ListWidth = 510;
    auto self = object.AddComponent<TankChooserScreen>().Get();
    auto ground = Box(object).Part("Ground");
    ground.Rect().Stretch();
    ground.Surface(Style::Ground);
    self->ground = &ground.Object();
    auto panel = DialogPanel(object, {.width = 1300, .height = 800});
    self->head = ScreenHead::AddTo(panel);
    self->tabs = TabBar::AddTo(self->head->middle, TabLook::Segments);
    auto body = panel.Row({.spacing = Style::Large, .extent = {.height = 1, .grow = 1}});
    body.Object().GetComponent<Stack>()->stretchesBreadth = true;

    auto column = body.Column({.extent = {.width = ListWidth}});
    self->AddList(column, TankRows, true);
    self->workshopHint = column.Paragraph(TextLook::Caption);
    auto add = [&](Icon icon, auto handler) {
        auto button = column.Action({}, ButtonLook::Plain, {}, icon);
        button->onClick.Add(handler);
        return button;
    };
    self->newButton = add(Icon::Plus, Bind<&TankChooserScreen::OnNew>(self));
    self->newHint = self->newButton->GetGameObject().AddComponent<HoverView>();
    self->loadButton = add(Icon::Folder, Bind<&TankChooserScreen::OnLoad>(self));
    self->loadHint = self->loadButton->GetGameObject().AddComponent<HoverView>();
    self->searchButton = add(Icon::Refresh, Bind<&TankChooserScreen::OnSearch>(self));
    self->workshopButton = add(Icon::Magnify, Bind<&TankChooserScreen::OnWorkshop>(self));

    self->card = TankCardView::AddTo(body);
    self->card->clicked = [self](TankAction action, const Ref<ITank>& tank) { self->Run(action, tank); };
    // The number counts the tabs on show, not the values of TankTab. If the ready-made tanks are
    // left out, number 1 is the Workshop, so it has to be looked up in shownTabs_.
    self->tabs->clicked = [self](int tab) { self->ShowTab(self->shownTabs_[std::size_t(tab)]); };
    self->list->dragging = {
        .canMove = [self](const Ref<ITank>& tank, const Ref<ITank>& target) { return self->CanMove(tank, target); },
        .move = [self](const Ref<ITank>& tank, const Ref<ITank>& target, Placement place) { self->Move(tank, target, place); }};
    self->list->filled = [self](PickerRowView& row, const Ref<ITank>& tank) {
        if (tank == self->Selected()) row.hoverText = LocalizedText::Create("Tank.SelectedRowHint", self->Context());
    };
    // Makes a handler that reports one event to the tally. The game is looked up at each call, and
    // once it is gone nothing is reported.
    auto tell = [self](void (ITally::*event)()) {
        return [self, event] {
            if (auto game = self->Request().game.Lock()) (game->GetTally().*event)();
        };
    };
    self->list->sorted->sorted = tell(&ITally::OnTankListSorted);
    self->list->sorted->filtered = tell(&ITally::OnTankFiltersChanged);
}

// Own is asked first; what is neither own nor downloaded counts as ready-made.
static TankTab TabOf(const ITank& tank) {
    if (IsOwn(tank.GetOrigin())) return TankTab::Own;
    return IsDownloaded(tank.GetOrigin()) ? TankTab::Workshop : TankTab::ReadyMade;
}

// What is shown

void TankChooserScreen::Refresh() {
    // A request with a way to leave marks the chooser at the start of a game. The ground then
    // covers the scene, and AllowsClosing takes that way instead of closing.
    const bool isFirstScreen = bool(Request().leave);
    ground->SetActive(isFirstScreen);
    coversTank = isFirstScreen;
    auto& remembered = Context().Resolve<ListSettings>().tankTab;
    const auto present = GetPresent();
    // The remembered tab wins, then the tab of the present tank, then the own tanks. A tab that
    // the request does not offer falls back to the own tanks as well.
    tab_ = remembered ? TankTab(*remembered) : present ? TabOf(*present) : TankTab::Own;
    if (!Request().Has(tab_)) tab_ = TankTab::Own;
    ShowTabs();
    ShowButtons();
    ListPickerScreen::Refresh();
    // The list scrolls to the selected tank only when no tab was remembered. This is a reference
    // into the settings, so it may be written only after this test; from then on it also holds a
    // tab that came from the fallback.
    if (!remembered) list->Rows().ScrollTo(Selected() ? list->Rows().IndexOf(Selected()) : -1);
    remembered = int(tab_);
}

void TankChooserScreen::ShowTabs() {
    constexpr std::pair<TankTab, std::string_view> Captions[] = {
        {TankTab::Own, "Tank.OwnList"}, {TankTab::ReadyMade, "Tank.ReadyMadeList"}, {TankTab::Workshop, "Tank.WorkshopList"}};
    shownTabs_.clear();
    std::vector<TabBar::Tab> shown;
    for (auto& [tab, caption] : Captions) {
        if (!Request().Has(tab)) continue;
        // Both lists must grow together, because the place of a tab in the bar is its index in
        // shownTabs_.
        shownTabs_.push_back(tab);
        shown.push_back({.caption = LocalizedText::Create(caption, Context())});
    }
    tabs->SetTabs(shown);
    tabs->Select(int(std::ranges::find(shownTabs_, tab_) - shownTabs_.begin()));
    // A single tab leaves nothing to choose, so the bar is hidden.
    tabs->GetGameObject().SetActive(shown.size() > 1);
}

void TankChooserScreen::ShowTab(TankTab tab) {
    if (tab == tab_) return;
    // The new tab has to be stored before Reload, since LoadItems lists the tanks by it.
    tab_ = tab;
    Context().Resolve<ListSettings>().tankTab = int(tab);
    ShowButtons();
    Reload();
}

void TankChooserScreen::ShowButtons() {
    auto isWorkshop = tab_ == TankTab::Workshop;
    // Writes the caption even for a hidden part, so switching tabs only has to show it. The
    // ready-made tab shows none of these parts.
    auto show = [&](TextLabel& label, GameObject& part, std::string_view key, bool isShown) {
        label.Show(LocalizedText::Create(key, Context()));
        part.SetActive(isShown);
    };
    show(*newButton->label, newButton->GetGameObject(), "Tank.New", tab_ == TankTab::Own);
    show(*loadButton->label, loadButton->GetGameObject(), "File.LoadFrom", tab_ == TankTab::Own);
    show(*searchButton->label, searchButton->GetGameObject(), "Workshop.Refresh", isWorkshop);
    show(*workshopButton->label, workshopButton->GetGameObject(), "Workshop.OpenPage", isWorkshop);
    show(*workshopHint, workshopHint->GetGameObject(), "Workshop.NoTanks", isWorkshop);
}

Ref<ITank> TankChooserScreen::GetPresent() const {
    auto game = Request().game.Lock();
    return game ? game->GetTarget().GetTank() : nullptr;
}

void TankChooserScreen::Select(const Ref<ITank>& tank) {
    // The base class goes first, because the row hints, the card and everything below ask
    // Selected() for the new tank.
    ListPickerScreen::Select(tank);
    list->Rows().RefreshCells();   // the selected row has a hint of its own
    card->Show(Selected());
    ShowRoomForNew();
}

// A game that is gone counts as a full tank set: both buttons are disabled and carry the same
// reason.
void TankChooserScreen::ShowRoomForNew() {
    auto game = Request().game.Lock();
    const bool hasRoom = game && game->GetTankSet().HasSpace();
    const auto reason = hasRoom ? Text() : LocalizedText::Create(TankKeys::NoRoom, Context());
    for (auto& button : {newButton, loadButton}) button->SetInteractable(hasRoom);
    for (auto& hint : {newHint, loadHint}) hint->hoverText = reason;
}

bool TankChooserScreen::AllowsClosing() {
    if (!Request().leave) return true;
    // The callback does the leaving, so the ordinary closing is refused.
    Request().leave();
    return false;
}

// What the player does

void TankChooserScreen::OnRowClicked(const Ref<ITank>& tank) {
    if (tank == Selected()) Answer(tank);
    else Select(tank);
}

bool TankChooserScreen::CanMove(const Ref<ITank>& tank, const Ref<ITank>& target) const {
    auto game = Request().game.Lock();
    // Rows can be dragged only among the own tanks and in the default order. In any other order
    // the place of a row would say nothing about its place in the tank set.
    if (!game || tab_ != TankTab::Own || list->sorted->GetSortCode() != SortCode::Default) return false;
    auto& tanks = game->GetTankSet();
    // Without a target the question is whether the tank can be dragged at all, which takes a
    // second tank to move it past.
    if (!target) return tanks.Items().Count() > 1 && tanks.Items().Contains(tank);
    return tanks.CanMove(tank, target) == MoveOutcome::Done;
}

void TankChooserScreen::Move(const Ref<ITank>& tank, const Ref<ITank>& target, Placement place) {
    auto game = Request().game.Lock();
    // Only a move that succeeded is reported.
    if (game && game->GetTankSet().MoveRelative(tank, target, place) == MoveOutcome::Done) game->GetTally().OnTankListReordered();
}

void TankChooserScreen::Run(TankAction action, const Ref<ITank>& tank) {
    if (IsClosing()) return;
    auto& ui = Context().Resolve<UiService>();
    // what the buttons allow has changed
    auto showAgain = [self = Ref(this)] {
        if (!self->IsClosing()) self->Select(self->Selected());
    };
    switch (action) {
        case TankAction::Choose: return Answer(tank);
        case TankAction::Copy:
            // The original is captured too, because OnCopied reports that one and finds the game
            // through its owner.
            return ui.tanks->Copy(Dialogs::All, tank, [self = Ref(this), tank](const Ref<ITank>& copy) { self->OnCopied(tank, copy); });
        case TankAction::Remove: return ui.tanks->Remove(Dialogs::All, tank);
        case TankAction::SaveToFile: return ui.tanks->SaveToFile(Dialogs::All, tank);
        case TankAction::Share: return ui.sharing->ShareTank(Dialogs::All, tank, showAgain);
        case TankAction::Update: return ui.sharing->UpdateSharedTank(Dialogs::All, tank);
        case TankAction::Withdraw: return ui.sharing->WithdrawSharedTank(Dialogs::All, tank, showAgain);
    }
}

void TankChooserScreen::OnCopied(const Ref<ITank>& tank, const Ref<ITank>& copy) {
    if (!copy || IsClosing()) return;
    // A copy belongs to the own tanks, so the next chooser opens on that tab, whichever one the
    // original was picked from.
    Context().Resolve<ListSettings>().tankTab = int(TankTab::Own);
    Answer(copy);
    if (auto game = tank->Owner()) game->GetTally().OnTankPresented(tank.Get());
}

void TankChooserScreen::OnNew() {
    if (IsClosing()) return;
    Context().Resolve<UiService>().tanks->Create([self = Ref(this)](const Ref<ITank>& tank) { self->Answer(tank); });
}

void TankChooserScreen::OnLoad() {
    if (IsClosing()) return;
    Context().Resolve<UiService>().tanks->LoadFromFile(Dialogs::All, [self = Ref(this)](const Ref<ITank>& tank) { self->Answer(tank); });
}

void TankChooserScreen::OnSearch() {
    // The search captures the context and not the screen, so it can run in the queue after the
    // screen has closed. The operation is finished only when the refresh completes, and the
    // handler holds a reference to it until then.
    auto search = [&context = Context()](IQueuedOperation& operation) {
        auto finish = [operation = Ref(&operation)](auto&) { operation->Finish(); };   // refused after the player has left
        context.Resolve<SteamService>().Refresh(Dialogs::All)->OnCompleted(finish);
    };
    Context().Resolve<IOperationQueue>().CreateOperation({.run = search, .done = [](IQueuedOperation&) {}})->Enqueue();
}

void TankChooserScreen::OnWorkshop() { Context().Resolve<SteamService>().OpenWorkshopPage(Dialogs::All); }

}
