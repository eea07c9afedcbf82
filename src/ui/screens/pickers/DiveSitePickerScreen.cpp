#include "ui/screens/pickers/DiveSitePickerScreen.h"
#include "api/ITally.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/screens/pickers/SiteRows.h"
#include "ui/service/UiService.h"

namespace game {

using namespace engine;

static constexpr DialogOptions AllDialogs{.reportFailures = true, .showNotices = true, .confirmFirst = true};

void DiveSitePickerScreen::Build(GameObject& object) {
    constexpr float ListWidth = 470;
    auto self = object.AddComponent<DiveSitePickerScreen>().Get();
    auto panel = DialogPanel(object, {.width = 980, .height = 720});
    self->head = ScreenHead::AddTo(panel);
    auto body = panel.Row({.spacing = Style::Large, .extent = {.height = 1, .grow = 1}});
    body.Object().GetComponent<Stack>()->stretchesBreadth = true;

    auto column = body.Column({.extent = {.width = ListWidth}});
    self->AddList(column, DiveSiteRows, true);
    self->newButton = column.Action({}, ButtonLook::Plain, {}, Icon::Plus);
    self->newButton->onClick.Add(Bind<&DiveSitePickerScreen::OnNew>(self));
    self->loadButton = column.Action({}, ButtonLook::Plain, {}, Icon::Folder);
    self->loadButton->onClick.Add(Bind<&DiveSitePickerScreen::OnLoad>(self));

    self->card = DiveSiteCardView::AddTo(body);
    self->card->clicked = [self](DiveSiteAction action, const Ref<DiveSite>& site) { self->Run(action, site); };
    self->list->dragging = {
        .canMove = [self](const Ref<DiveSite>& site, const Ref<DiveSite>& target) { return self->CanMove(site, target); },
        .move = [self](const Ref<DiveSite>& site, const Ref<DiveSite>& target, Placement place) { self->Move(site, target, place); }};
    auto tell = [self](void (ITally::*event)()) {
        return [self, event] {
            if (auto game = self->Request().game.Lock()) (game->GetTally().*event)();
        };
    };
    self->list->sorted->sorted = tell(&ITally::OnDiveSiteListSorted);
    self->list->sorted->filtered = tell(&ITally::OnDiveSiteNoticeShown);
}

void DiveSitePickerScreen::Refresh() {
    newButton->label->Show(LocalizedText::Create("Dive.New", Context()));
    loadButton->label->Show(LocalizedText::Create("File.LoadFrom", Context()));
    ListPickerScreen::Refresh();
}

void DiveSitePickerScreen::Select(const Ref<DiveSite>& site) {
    ListPickerScreen::Select(site);
    card->Show(Selected());
}

Ref<DiveSite> DiveSitePickerScreen::GetPresent() const {
    auto game = Request().game.Lock();
    return game ? game->GetTarget().GetDiveSite() : nullptr;
}

void DiveSitePickerScreen::OnRowClicked(const Ref<DiveSite>& site) {
    if (site == Selected()) Answer(site);
    else Select(site);
}

bool DiveSitePickerScreen::CanMove(const Ref<DiveSite>& site, const Ref<DiveSite>& target) const {
    auto game = Request().game.Lock();
    if (!game || list->sorted->GetSortCode() != SortCode::Default) return false;
    auto& sites = game->GetDiveSiteSet();
    if (!target) return sites.Items().Count() > 1 && sites.Items().Contains(site);
    return sites.CanMove(site, target) == MoveOutcome::Done;
}

void DiveSitePickerScreen::Move(const Ref<DiveSite>& site, const Ref<DiveSite>& target, Placement place) {
    auto game = Request().game.Lock();
    if (game && game->GetDiveSiteSet().MoveRelative(site, target, place) == MoveOutcome::Done) game->GetTally().OnDiveSiteListReordered();
}

void DiveSitePickerScreen::Run(DiveSiteAction action, const Ref<DiveSite>& site) {
    if (IsClosing()) return;
    auto& dives = *Context().Resolve<UiService>().dives;
    switch (action) {
        case DiveSiteAction::Choose: return Answer(site);
        case DiveSiteAction::Remove: return dives.Remove(AllDialogs, site);
        case DiveSiteAction::SaveToFile: return dives.SaveToFile(AllDialogs, site);
        case DiveSiteAction::Copy:
            return dives.Copy(AllDialogs, site, [self = Ref(this)](const Ref<DiveSite>& copy) {
                if (!copy) return;
                self->ShowAdded(copy);
                copy->Owner()->GetTally().OnDiveSiteChosen();
            });
    }
}

void DiveSitePickerScreen::OnNew() {
    if (IsClosing()) return;
    Context().Resolve<UiService>().dives->Create([self = Ref(this)](const Ref<DiveSite>& site) { self->ShowAdded(site); });
}

void DiveSitePickerScreen::OnLoad() {
    if (IsClosing()) return;
    Context().Resolve<UiService>().dives->LoadFromFile(AllDialogs,
                                                       [self = Ref(this)](const Ref<DiveSite>& site) { self->ShowAdded(site); });
}

void DiveSitePickerScreen::ShowAdded(const Ref<DiveSite>& site) {
    if (IsClosing()) return;
    Reload();
    Select(site);
    list->Rows().ScrollTo(list->Rows().IndexOf(site));
}

}
