#include "tank/setup/SeedForTank.h"
#include "text/messages/GameMessages.h"
#include "ui/controllers/CatalogueController.h"
#include "ui/controllers/RecordFacts.h"
#include "ui/panels/UiManager.h"
#include "ui/picking/SetupRequest.h"

namespace game {

static constexpr ResultText<NumberStatus> SizeTexts[]{{NumberStatus::Locked, CommonKeys::Locked}};

// Buying what was tried out

template <class Record>
void CatalogueController<Record>::OpenSetup(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Link>& entry) {
    using Facts = RecordFacts<Record>;
    if (!this->RequireTank(options, tank.Get())) return;
    auto last = FindSeed(entry->GetIdentity());
    auto candidate = CreateFitting(*tank, last ? *last : SeedForTank<Record>(*tank, entry));
    // A species that is too large even in its smallest size is refused before the player sets it up.
    if (auto result = Facts::SetOf(*tank).CanAddRecord(candidate); result == Facts::Module::AddResult::Discouraged)
        return this->dialogs_.ShowOutcome(options, Facts::RefusalText(result, *candidate, *tank));
    auto request = New<SetupRequest<Record>>(Facts::Setup, SetupPurpose::Buy, candidate, tank);
    request->maxCount = Facts::MaxSetupCount(*tank);
    request->confirm = [self = WeakRef(this), options, entry](auto& request, int count) {
        auto controller = self.Lock();
        return !controller || controller->BuyCandidate(options, request, entry, count);
    };
    this->context_.template Resolve<UiManager>().Open(request);
}

template <class Record>
bool CatalogueController<Record>::BuyCandidate(const DialogOptions& options, const SetupRequest<Record>& request, const Ref<Link>& entry,
                                               int count) {
    using Facts = RecordFacts<Record>;
    using Module = typename Facts::Module;
    auto tank = request.tank.Lock();
    if (!this->RequireTank({}, tank.Get())) return true;
    const auto seed = request.candidate->ToSeed();
    Ref<Record> last;
    for (int bought = 0; bought < count; ++bought) {
        auto next = bought == 0 ? request.candidate : CreateRecord<Record>(tank->Owner(), seed, tank->Shape());
        auto result = Facts::SetOf(*tank).Buy(next);
        if (result != Module::AddResults.ok) {
            auto reason = Facts::RefusalText(result, *next, *tank);
            this->dialogs_.ShowOutcome(options, bought == 0 ? reason : StoppedAfterText(bought, reason, this->context_));
            break;
        }
        last = next;
    }
    if (!last) return false;
    RememberPurchase(last, entry);
    if constexpr (std::is_same_v<Record, Decoration>) this->TrySelect(tank.Get(), last);   // to be put in its place
    Facts::CountSetup(tank->Owner()->GetTally(), *last);
    return true;
}

// Changing one of the tank

template <class Record>
void CatalogueController<Record>::OpenChange(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Record>& record,
                                             bool startsWithNeeds) {
    if (!this->RequireTank(options, tank.Get())) return;
    if (!record) return this->ReportNoRecord(options);
    auto request = New<SetupRequest<Record>>(RecordFacts<Record>::Setup, SetupPurpose::Change, MakeCandidate(*tank, *record), tank);
    request->startsWithNeeds = startsWithNeeds;
    request->confirm = [self = WeakRef(this), options, changed = WeakRef(record)](auto& request, int) {
        auto controller = self.Lock();
        if (auto record = changed.Lock(); controller && record) controller->ApplyCandidate(options, request, record);
        return true;
    };
    this->context_.template Resolve<UiManager>().Open(request);
}

template <class Record>
void CatalogueController<Record>::ApplyCandidate(const DialogOptions& options, const SetupRequest<Record>& request,
                                                 const Ref<Record>& record) {
    auto tank = request.tank.Lock();
    if (!this->RequireTank({}, tank.Get()) || this->IsExcluded(tank.Get(), record)) return;   // it was sold meanwhile
    auto& candidate = *request.candidate;
    const auto choice = candidate.GetChoice();
    if (!request.HasNewSize() && choice == record->GetChoice()) return;
    if (IsLocked(*record)) return this->Report(options, ActionStatus::Locked, ActionTexts);
    if (request.HasNewSize()) {   // the record itself may have grown meanwhile
        auto status = record->size.Set(candidate.Size(), tank->Shape());
        if (!PaidCodesOf<NumberStatus>.IsOk(status)) return this->Report(options, status, SizeTexts);
    }
    record->GetService().SetChoice(choice.index);
    if (this->Selected().Value() == record) Reselect(*tank, record);
}

template <class Record> Ref<Record> CatalogueController<Record>::MakeCandidate(const ITank& tank, const Record& record) {
    auto candidate = CreateRecord<Record>(tank.Owner(), record.ToSeed(), tank.Shape());
    candidate->GetService().RestoreState(record.GetService().ExportState(), 0);   // seeds hold no colours
    return candidate;
}

template <class Record> void CatalogueController<Record>::Reselect(const ITank& tank, const Ref<Record>& record) {
    this->ClearSelection();
    this->TrySelect(&tank, record);
}

// CatalogueController.cpp instantiates the other functions.
template Ref<Fish> CatalogueController<Fish>::MakeCandidate(const ITank&, const Fish&);
template void CatalogueController<Fish>::Reselect(const ITank&, const Ref<Fish>&);
template void CatalogueController<Fish>::OpenSetup(const DialogOptions&, const Ref<ITank>&, const Ref<Link>&);
template void CatalogueController<Fish>::OpenChange(const DialogOptions&, const Ref<ITank>&, const Ref<Fish>&, bool);
template void CatalogueController<Decoration>::OpenSetup(const DialogOptions&, const Ref<ITank>&, const Ref<Link>&);
template void CatalogueController<Decoration>::OpenChange(const DialogOptions&, const Ref<ITank>&, const Ref<Decoration>&, bool);

}
