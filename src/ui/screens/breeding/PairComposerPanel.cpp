#include "ui/screens/breeding/PairComposerPanel.h"
#include "api/ITally.h"
#include "modules/fish/SpeciesCrossing.h"
#include "modules/fish/SpeciesSet.h"
#include "state/collections/LinkLists.h"
#include "ui/service/UiService.h"

namespace game {

using namespace engine;

namespace {

/// Returns the species of the catalogue that can be crossed with at least one other.
std::vector<Ref<SpeciesLink>> ListParents(IGameState& game) {
    auto species = ListFishLinks(game, CatalogueScope::Complete, *KindLabel::Always(), {});
    auto hasPartner = [&](const Ref<SpeciesLink>& link) {
        return std::ranges::any_of(species, [&](auto& other) {
            return other != link && link->GetOrCreate()->CheckCross(*other->GetOrCreate()) == ChangeStatus::Done;
        });
    };
    std::vector<Ref<SpeciesLink>> parents;
    std::ranges::copy_if(species, std::back_inserter(parents), hasPartner);
    return parents;
}

}

Ref<PairComposerPanel> PairComposerPanel::AddTo(const Box& page) {
    auto panel = page.Add<PairComposerPanel>();
    auto self = panel.Get();
    self->Build(page, ParentSpeciesRows);
    self->keepButton = self->child->actions.Action({}, ButtonLook::Main);
    self->keepButton->onClick.Add(Bind<&PairComposerPanel::OnKeep>(self));
    self->child->picture->previousButton->onClick.Add(Bind<&PairComposerPanel::OnPrevious>(self));
    self->child->picture->nextButton->onClick.Add(Bind<&PairComposerPanel::OnNext>(self));

    for (int i = 0; i < 2; ++i) {
        auto refusal = [self, i](const Ref<SpeciesLink>& species) { return self->FindRefusal(*species, *self->parents[1 - i]); };
        self->parents[i]->accepts = [refusal](const Ref<SpeciesLink>& species) { return !refusal(species); };
        self->parents[i]->refused = [self, refusal](const Ref<SpeciesLink>& species) {
            if (auto reason = refusal(species)) self->ShowNotice(*reason);
        };
        self->parents[i]->changed = [self] { self->OnParentsChanged(); };
    }
    // a species can be dragged to a parent's place, but not to another row
    self->list->dragging.canMove = [](const Ref<SpeciesLink>&, const Ref<SpeciesLink>& target) { return !target; };
    self->list->sorted->sorted = [self] {
        if (auto game = self->game_.Lock()) game->GetTally().OnPairListSorted();
    };
    return panel;
}

void PairComposerPanel::Open(const Ref<IGameState>& game, const Ref<BredSpeciesLink>& breed) {
    game_ = game;
    child->heading->Show(LocalizedText::Create("Breeding.OffspringHeading", Context()));
    child->hint->Show(LocalizedText::Create("Breeding.ParentsHeading", Context()));
    list->Follow({}, ScreenId::PairWorkshop);
    list->SetItems(ListParents(*game));
    Compose(breed);
}

void PairComposerPanel::Compose(const Ref<BredSpeciesLink>& breed) {
    ShowParents(breed);
    ShowChild(breed);
}

Refusal PairComposerPanel::FindRefusal(const SpeciesLink& species, const ParentSlotView& other) const {
    auto game = game_.Lock();
    auto& partner = other.Species();
    if (!game || !partner) return {};
    if (species.GetIdentity() == partner->GetIdentity()) return "Breeding.SameSpecies";
    if (SpeciesCrossing(game, partner).CanCross(species) == ChangeStatus::Done) return {};
    const auto waters = int(species.GetOrCreate()->waterTypes) & int(partner->GetOrCreate()->waterTypes);
    return waters == 0 ? "Breeding.OtherWater" : "Breeding.NoMatch";
}

void PairComposerPanel::OnParentsChanged() {
    auto game = game_.Lock();
    auto &first = parents[0]->Species(), &second = parents[1]->Species();
    if (!game || !first || !second) return ShowChild({});
    auto crossed = SpeciesCrossing(game, first).TryCross(*second);
    ShowChild(As<BredSpeciesLink>(crossed.species));
    if (crossed.status == ChangeStatus::Done) game->GetTally().OnPairComposed();
    else Context().Resolve<UiService>().dialogs->ShowWarning(LocalizedText::Create("Breeding.NoMatch", Context()));
}

void PairComposerPanel::ShowChild(const Ref<BredSpeciesLink>& breed) {
    child->Show(breed);
    ShowActions();
}

bool PairComposerPanel::IsKept() const {
    auto game = game_.Lock();
    return game && game->GetSpeciesSet().ContainsIdentity(child->Breed());
}

void PairComposerPanel::ShowActions() {
    auto& breed = child->Breed();
    const bool isKept = IsKept();
    child->SetRenamable(breed && !isKept);
    ShowArrow(*child->picture->previousButton, &FishData::PreviousInSeries);
    ShowArrow(*child->picture->nextButton, &FishData::NextInSeries);
    keepButton->label->Show(LocalizedText::Create(isKept ? "Breeding.ShowKept" : "Breeding.Keep", Context()));
    keepButton->SetInteractable(bool(breed));
}

void PairComposerPanel::ShowArrow(Button& arrow, Neighbour neighbour) const {
    auto& breed = child->Breed();
    arrow.GetGameObject().SetActive(bool(breed));
    arrow.SetInteractable(breed && (*breed->GetOrCreate().*neighbour)());
}

void PairComposerPanel::Step(Neighbour neighbour) {
    auto game = game_.Lock();
    auto& breed = child->Breed();
    if (!game || !breed) return;
    if (auto next = (*breed->GetOrCreate().*neighbour)()) ShowChild(game->FindBredSpeciesLink(*next));
}

void PairComposerPanel::OnKeep() {
    auto game = game_.Lock();
    Ref breed = child->Breed();
    if (!game || !breed) return;
    if (IsKept()) return showKept(breed);
    auto& dialogs = *Context().Resolve<UiService>().dialogs;
    auto result = SpeciesCodes::AddCode::Error;
    if (SpeciesMarkOf(*breed->GetOrCreate()) == SpeciesMark::Collectable) result = game->GetSpeciesSet().Add(breed);
    if (result != SpeciesCodes::AddCode::Ok) {
        auto reason = result == SpeciesCodes::AddCode::Full ? BreedingKeys::NoRoom : "Breeding.Refused";
        return dialogs.ShowWarning(LocalizedText::Create(reason, Context()));
    }
    game->GetTally().OnFishBred(*breed);
    ShowActions();
    ShowNotice("Breeding.Added");
}

}
