#include "ui/controllers/CatalogueController.h"
#include "core/IActionScheduler.h"
#include "tank/collections/TankRecordValues.h"
#include "ui/controllers/RecordFacts.h"

namespace game {

// Buying

template <class Record>
void CatalogueController<Record>::Buy(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Link>& entry,
                                      const Ref<Shared>& context) {
    if (!this->RequireTank(options, tank.Get())) return;
    auto last = FindSeed(entry->GetIdentity());
    auto seed = last ? *last : NewSeed<Record>(entry, 0, tank->Shape());
    if (last) {
        const ChoiceValue choice{seed.choice, entry->GetOrCreate()->choiceCount};
        seed.choice = choice.Next(StepMode::Wrap).value_or(choice).index;
    }
    auto record = CreateFitting(*tank, seed);
    if (!BuyRecord(options, *tank, record, context)) return;

    RememberPurchase(record, entry);
    RecordFacts<Record>::CountPurchase(tank->Owner()->GetTally(), *record);
}

template <class Record> Ref<Record> CatalogueController<Record>::CreateFitting(const ITank& tank, const Seed& seed) {
    auto record = CreateRecord<Record>(tank.Owner(), seed, tank.Shape());
    const float size = record->SizeRange(tank.Shape()).Clamp(record->Size());
    if (size != record->Size()) record->SetSize(size);
    return record;
}

template <class Record> void CatalogueController<Record>::RememberPurchase(const Ref<Record>& record, const Ref<Link>& entry) {
    lastAdded_.Set(record);
    auto seed = record->ToSeed();
    seed.link = entry;   // a group's own copy may be changed later
    RememberSeed(seed);
}

template <class Record>
void CatalogueController<Record>::BuyFromSeed(const DialogOptions& options, const Ref<ITank>& tank, const Seed& seed,
                                              const Ref<Shared>& context) {
    if (!this->RequireTank(options, tank.Get())) return;
    BuyRecord(options, *tank, CreateRecord<Record>(tank->Owner(), seed, tank->Shape()), context);
}

template <class Record>
bool CatalogueController<Record>::BuyRecord(const DialogOptions& options, const ITank& tank, const Ref<Record>& record,
                                            const Ref<Shared>& context) {
    using Facts = RecordFacts<Record>;
    auto result = Facts::SetOf(tank).Buy(record, context);
    if (result == Facts::Module::AddResults.ok) {
        if constexpr (std::is_same_v<Record, Decoration>) this->TrySelect(&tank, record);   // to be put in its place
        return true;
    }
    this->dialogs_.ShowOutcome(options, Facts::RefusalText(result, *record, tank));
    return false;
}

template <class Record> void CatalogueController<Record>::Remember(const Ref<Record>& record) {
    lastAdded_.Set(record);
    if (record) RememberSeed(record->ToSeed());
}

// Variants

template <class Record> bool CatalogueController<Record>::HasNextChoice(const Record& record, StepMode mode) const {
    return ChoiceSteps::Find(record, ListDirection::Forward, mode).has_value();
}
template <class Record> bool CatalogueController<Record>::HasPreviousChoice(const Record& record, StepMode mode) const {
    return ChoiceSteps::Find(record, ListDirection::Backward, mode).has_value();
}
template <class Record>
ActionStatus CatalogueController<Record>::StepChoice(const DialogOptions& options, const Ref<Record>& record, ListDirection direction) {
    return this->ReportRefusal(options, ChoiceSteps::Step(record.Get(), direction));
}

// The game

template <class Record> void CatalogueController<Record>::AnnounceOffers() {
    this->context_.template Resolve<IActionScheduler>().Post([self = WeakRef(this)] {
        if (auto controller = self.Lock()) controller->offersChanged_.Raise();
    });
}

template <class Record> void CatalogueController<Record>::OnGameChanged() {
    RecordController<Record>::OnGameChanged();
    seeds_.Clear();
    lastAdded_.Set({});
    AnnounceOffers();
}

template class CatalogueController<Fish>;
template class CatalogueController<Decoration>;

}
