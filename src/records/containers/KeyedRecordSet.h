#pragma once
#include "base/Result.h"
#include "records/IFlaggedRecord.h"
#include "records/containers/CheckedRecordList.h"
#include "records/containers/RecordContainer.h"

namespace game {

/// What some records are worth together, and how many they are.
struct RecordTotal {
    Amount amount;
    int count = 0;
    bool operator==(const RecordTotal&) const = default;
};

/// The records of one kind that an owner holds: a checked list that records are bought into and given up from.
template <class M> class KeyedRecordSet : public CheckedRecordList<M>, public RecordContainer<M, KeyedRecordSet<M>> {
    using List = CheckedRecordList<M>;
    using Place = RecordContainer<M, KeyedRecordSet<M>>;

public:
    using typename List::Item;
    using typename Place::RemoveResult;

    KeyedRecordSet(ServiceContainer& context, IRecordListRule<M>& listRule, IRecordSetRule<M>& setRule, int minimumCount = 0)
        : List(context, listRule, minimumCount), Place(setRule) {}

    /// Buys a record in exchange for one that the set holds, in its place.
    RecordChangeCode Exchange(const Item& old, const Item& item) {
        return this->ExchangeFor(
            old, item, [&] { return this->CanReplace(old, item); }, [&] { return this->Replace(old, item); });
    }

    /// All that is stored of the records.
    auto ToSnapshots() const {
        std::vector<decltype(std::declval<typename M::Record&>().ToSnapshot())> snapshots;
        for (auto& item : this->Items()) snapshots.push_back(item->ToSnapshot());
        return snapshots;
    }
    /// Puts the records that were saved into the place of all that are held, without asking the rule. Unknown ones are reported and left out.
    /// An error leaves the set as it was.
    template <class Snapshots, class... A>
    void LoadSnapshots(const Ref<IGameState>& owner, const Snapshots& snapshots, const A&... arguments) {
        std::vector<Item> restored;
        for (auto& saved : snapshots)
            if (auto item = this->Restore(owner, saved, arguments...)) restored.push_back(std::move(item));
        this->ReplaceAll(std::move(restored));
        this->Items().RaiseChanged();
    }

    static bool InScope(const Item& item, RecordScope scope) {
        return scope == RecordScope::All || (scope == RecordScope::Unlocked && !IsLocked(*item));
    }
    int CountInScope(RecordScope scope) const { return int(CollectInScope(scope).size()); }

    /// Gives up every record in the scope, or none when one of them can't be given up. Stops at the first that then fails all the same.
    RemoveResult ApplyInScope(RecordScope scope) {
        return Guarded(*this, M::RemoveResults.failed, [&] {
            auto answer = M::RemoveResults.ok;
            auto items = CollectInScope(scope);
            for (auto& item : items)
                if (answer = this->CanSell(item, scope); answer != M::RemoveResults.ok) return answer;
            for (auto& item : items)
                if (answer = this->Sell(item, scope); answer != M::RemoveResults.ok) return answer;
            return answer;
        });
    }
    /// What giving up the records in the scope would bring, in the smallest unit of money.
    Result<RecordTotal> TotalAmounts(RecordScope scope) const {
        auto total = AttemptValue(0, [&] {
            AmountSlots amounts;
            auto items = CollectInScope(scope);
            for (auto& item : items) amounts.Add(item->RefundValue());
            return RecordTotal{amounts.Total(AmountKind::Unit, RoundingMode::Down), int(items.size())};
        });
        if (!total) this->Context().template Resolve<IErrorReporter>().Report(typeid(*this), total.GetOutcome().Exception());
        return total;
    }

private:
    std::vector<Item> CollectInScope(RecordScope scope) const {
        auto items = this->Items().ToArray();
        std::erase_if(items, [&](const Item& item) { return !InScope(item, scope); });
        return items;
    }
};

}
