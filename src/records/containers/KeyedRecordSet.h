#pragma once
#include "base/Result.h"
#include "records/IFlaggedRecord.h"
#include "records/containers/CheckedRecordList.h"
#include "records/containers/RecordContainer.h"

namespace game {

/// The total worth and the number of some records.
struct RecordTotal {
    Amount amount;
    int count = 0;
    bool operator==(const RecordTotal&) const = default;
};

/// An owner's records of one kind: a checked list that supports buying and selling.
template <class M> class KeyedRecordSet : public CheckedRecordList<M>, public RecordContainer<M, KeyedRecordSet<M>> {
    using List = CheckedRecordList<M>;
    using Container = RecordContainer<M, KeyedRecordSet<M>>;

public:
    using typename Container::RemoveResult;
    using typename List::Item;

    KeyedRecordSet(ServiceContainer& context, IRecordListRule<M>& listRule, IRecordSetRule<M>& setRule, int minimumCount = 0)
        : List(context, listRule, minimumCount), Container(setRule) {}

    /// Buys a record in exchange for one in the set, at the same index.
    RecordChangeCode Exchange(const Item& old, const Item& item) {
        auto check = [&] { return this->CanReplace(old, item); };
        return this->ExchangeFor(old, item, check, [&] { return this->Replace(old, item); });
    }

    /// Returns the snapshots of all records.
    auto ToSnapshots() const {
        std::vector<decltype(std::declval<typename M::Record&>().ToSnapshot())> snapshots;
        snapshots.reserve(this->Items().Count());
        for (auto& item : this->Items()) snapshots.push_back(item->ToSnapshot());
        return snapshots;
    }
    /// Replaces all records by the saved ones, bypassing the rule. Records of unknown catalogue entries are reported and skipped.
    /// An exception leaves the set unchanged.
    template <class Snapshots, class... A>
    void LoadSnapshots(const Ref<IGameState>& owner, const Snapshots& snapshots, const A&... arguments) {
        std::vector<Item> restored;
        restored.reserve(std::size(snapshots));
        for (auto& saved : snapshots)
            if (auto item = this->Restore(owner, saved, arguments...)) restored.push_back(std::move(item));
        this->ReplaceAll(std::move(restored));
        this->Items().RaiseChanged();
    }

    /// For records that have a tag: returns the tags in the order of the records, without the empty ones.
    std::vector<std::string> Tags() const {
        std::vector<std::string> tags;
        for (auto& item : this->Items())
            if (!item->Tag().empty()) tags.push_back(item->Tag());
        return tags;
    }

    static bool InScope(const Item& item, RecordScope scope) {
        return scope == RecordScope::All || (scope == RecordScope::Unlocked && !IsLocked(*item));
    }
    int CountInScope(RecordScope scope) const { return int(CollectInScope(scope).size()); }

    /// Sells every record in the scope, or none if one of them can't be sold. Stops at the first sale that fails nevertheless.
    RemoveResult SellInScope(RecordScope scope) {
        return Guarded(*this, M::RemoveResults.failed, [&] {
            auto result = M::RemoveResults.ok;
            auto items = CollectInScope(scope);
            for (auto& item : items)
                if (result = this->CanSell(item, scope); result != M::RemoveResults.ok) return result;
            for (auto& item : items)
                if (result = this->Sell(item, scope); result != M::RemoveResults.ok) return result;
            return result;
        });
    }
    /// Returns the refund for the records in the scope, in the smallest unit of money.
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
