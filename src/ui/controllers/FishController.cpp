/*
 * Adds to the shared catalogue actions what is particular to fish: copying, moving, recolouring
 * and the removal of a bred species. Copying, moving and recolouring require the tank first and
 * the fish second, so the missing tank is what gets reported if both are absent. Recolouring ends
 * in a callback from a screen and therefore checks again what was true when it opened.
 */
#include "ui/controllers/FishController.h"
#include "text/keys/FishKeys.h"
#include "ui/controllers/RecordFacts.h"
#include "ui/panels/UiManager.h"
#include "ui/picking/FishColourRequest.h"
#include "ui/picking/FishMove.h"
#include "ui/switches/ModeSwitch.h"

namespace game {

void FishController::Sell(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Fish>& fish) {
    if (tank) CatalogueController::Sell(options, tank, fish);
}

void FishController::SellOrAsk(const Ref<ITank>& tank, const Ref<Fish>& fish) {
    // A null fish counts as not bred and is passed on, so dealing with it is left to Sell.
    const bool isBred = fish && fish->GetData().IsBred();
    Sell(isBred ? Dialogs::All : Dialogs::WithoutQuestion, tank, fish);
}

void FishController::Copy(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Fish>& fish) {
    if (!RequireTank(options, tank.Get())) return;
    if (!fish) return ReportNoRecord(options);
    auto copy = fish->Duplicate(tank->Owner(), tank->Shape());
    // The copy is counted and announced only after it was bought. A failed purchase leaves no
    // trace in the tally.
    if (!BuyRecord(options, *tank, copy, {})) return;
    tank->Owner()->GetTally().OnFishCopied(*copy);
    dialogs_.ShowNotice(options, LocalizedText::Create(FishKeys::Copied, context_), 1);
}

void FishController::MoveToOtherTank(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Fish>& fish) {
    if (!RequireTank(options, tank.Get())) return;
    if (!fish) return ReportNoRecord(options);
    // The callback compares with the selection of that moment, so another fish selected in the
    // meantime stays selected.
    MoveFish(dialogs_, options, tank, fish, [self = Ref(this), fish] { self->DeselectIfSelected(fish); });
}

void FishController::OpenColours(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Fish>& fish) {
    if (!RequireTank(options, tank.Get())) return;
    if (!fish) return ReportNoRecord(options);
    // The screen edits a candidate that starts with the fish's slots. The fish itself stays as it
    // is until confirm runs.
    auto candidate = MakeCandidate(*tank, *fish);
    candidate->GetService().SetSlots(fish->Slots());
    auto request = New<FishColourRequest>(candidate);
    // The fish and the tank are held weakly, so an open screen doesn't keep them alive and confirm
    // can tell that they are gone. The candidate is held firmly, as it carries the chosen colours.
    request->confirm = [self = Ref(this), options, candidate, fishInTank = WeakRef(fish), fishTank = WeakRef(tank)](auto& edited) {
        auto tank = fishTank.Lock();
        auto fish = fishInTank.Lock();
        if (!fish || !self->RequireTank({}, tank.Get()) || self->IsExcluded(tank.Get(), fish)) return;   // it was sold meanwhile
        if (fish->Slots() == candidate->Slots()) return;
        // Read before TryFill, because the tally gets the cost as it stood before the change.
        const AmountSlots cost(fish->SlotsCost());
        if (auto status = fish->TryFill(candidate->Slots()); status != ChangeStatus::Done) return self->Report(options, status);
        tank->Owner()->GetTally().OnColourSlotsEdited(edited.tinted, edited.weighted, cost);
        self->Reselect(*tank, fish);
    };
    context_.Resolve<UiManager>().Open(request);
}

SpeciesCodes::RemoveCode FishController::RemoveBredSpecies(const DialogOptions& options, const Ref<SpeciesLink>& species) {
    auto game = modes_.GetGame();
    // A missing game or species gives the same result as a species that isn't in the set.
    auto result = game && species ? game->GetSpeciesSet().Remove(species) : SpeciesCodes::Remove.notFound;
    if (result != SpeciesCodes::Remove.ok) Report(options, result);
    if (!species) return result;
    ForgetSeed(species->GetIdentity());
    // Compares identities and not link objects, so the last added fish is also forgotten if it
    // refers to the species through another link.
    if (auto& last = lastAdded_.Value(); last && last->GetLink()->GetIdentity() == species->GetIdentity()) lastAdded_.Set({});
    return result;
}

}
