#include "ui/screens/breeding/PairListPanel.h"
#include "modules/fish/SpeciesSet.h"
#include "text/messages/Message.h"
#include "ui/controllers/FishController.h"
#include "ui/service/UiService.h"

namespace game {

using namespace engine;

static constexpr Message<std::string> RemoveBreedQuestion{"Breeding.RemoveQuestion"};

Ref<PairListPanel> PairListPanel::AddTo(const Box& page) {
    auto panel = page.Add<PairListPanel>();
    auto self = panel.Get();
    self->Build(page, BreedRows);
    auto& actions = self->child->actions;
    self->removeButton = actions.Action({}, ButtonLook::Plain, {}, Icon::Delete);
    self->removeButton->onClick.Add(Bind<&PairListPanel::OnRemove>(self));
    self->composeButton = actions.Action({}, ButtonLook::Main);
    self->composeButton->onClick.Add(Bind<&PairListPanel::OnCompose>(self));
    for (auto& arrow : {self->child->picture->previousButton, self->child->picture->nextButton}) arrow->GetGameObject().SetActive(false);

    for (auto& parent : self->parents)
        DropTarget::AddTo(Box(parent->GetGameObject()), false)->refused = [self](auto&) { self->ShowNotice("Breeding.OnlySpecies"); };

    self->list->Rows().chosen = [self](const Ref<SpeciesLink>& breed) { self->Show(As<BredSpeciesLink>(breed)); };
    self->list->dragging = {
        .canMove = [self](const Ref<SpeciesLink>& breed, const Ref<SpeciesLink>& target) { return self->CanMove(breed, target); },
        .move =
            [self](const Ref<SpeciesLink>& breed, const Ref<SpeciesLink>& target, Placement place) {
                if (auto game = self->game_.Lock()) game->GetSpeciesSet().MoveRelative(breed, target, place);
            }};
    return panel;
}

void PairListPanel::Open(const Ref<IGameState>& game) {
    game_ = game;
    child->heading->Show(LocalizedText::Create("Breeding.ListBreedHeading", Context()));
    child->hint->Show(LocalizedText::Create("Breeding.NoneSelected", Context()));
    removeButton->label->Show(LocalizedText::Create("Breeding.Remove", Context()));
    composeButton->label->Show(LocalizedText::Create("Breeding.ComposeAgain", Context()));
    list->Rows().emptyHint = LocalizedText::Create("Breeding.NoneKept", Context());
    list->Follow({}, ScreenId::PairWorkshop);
    Reload();
}

void PairListPanel::Reload() {
    auto game = game_.Lock();
    list->SetItems(game ? game->GetSpeciesSet().Items().ToArray() : std::vector<Ref<SpeciesLink>>(), true);
    Ref breed = child->Breed();
    Show(breed && list->Contains(breed) ? breed : nullptr);
}

void PairListPanel::Select(const Ref<SpeciesLink>& breed) {
    auto isKept = breed && list->Contains(breed);
    Show(isKept ? As<BredSpeciesLink>(breed) : nullptr);
    if (isKept) list->Rows().ScrollTo(list->Rows().IndexOf(breed));
}

void PairListPanel::Show(const Ref<BredSpeciesLink>& breed) {
    list->Choose(breed);
    ShowParents(breed);
    child->Show(breed);
    removeButton->SetInteractable(bool(breed));
    composeButton->SetInteractable(bool(breed));
}

bool PairListPanel::CanMove(const Ref<SpeciesLink>& breed, const Ref<SpeciesLink>& target) const {
    auto game = game_.Lock();
    if (!game || list->sorted->GetSortCode() != SortCode::Default) return false;
    auto& kept = game->GetSpeciesSet();
    if (!target) return kept.Items().Count() > 1 && kept.Items().Contains(breed);
    return kept.CanMove(breed, target) == MoveOutcome::Done;
}

void PairListPanel::OnRemove() {
    Ref breed = child->Breed();
    if (!breed) return;
    Context().Resolve<UiService>().dialogs->AskConfirmation(RemoveBreedQuestion(breed->GetDisplayName(), Context()),
                                                            [self = Ref(this), breed] { self->Remove(breed); });
}

void PairListPanel::Remove(const Ref<BredSpeciesLink>& breed) {
    if (!Alive(this)) return;
    auto& rows = list->Rows().Items();
    const int index = list->Rows().IndexOf(breed);
    const int neighbour = index + 1 < int(rows.size()) ? index + 1 : index - 1;
    const auto next = neighbour >= 0 ? rows[std::size_t(neighbour)] : nullptr;
    constexpr DialogOptions AllDialogs{.reportFailures = true, .showNotices = true, .confirmFirst = true};
    if (Context().Resolve<UiService>().fish->RemoveBredSpecies(AllDialogs, breed) != SpeciesCodes::Remove.ok) return;
    Reload();
    Select(next);
}

void PairListPanel::OnCompose() {
    if (Ref breed = child->Breed()) compose(breed);
}

}
