#pragma once
#include "core/ObservableValue.h"
#include "records/Undo.h"
#include "records/containers/RecordContainer.h"
#include <functional>
#include <optional>

namespace game {

/// Holds an owner's single record of a kind. The owner's rule checks every change, as in a set.
/// An exception is reported, returns the failed code and leaves the slot unchanged.
template <class M> class KeyedRecordSlot : public RecordContainer<M, KeyedRecordSlot<M>> {
    using Container = RecordContainer<M, KeyedRecordSlot<M>>;

public:
    using typename Container::Item;
    using AddCode = typename M::AddCode;
    using RemoveCode = typename M::RemoveCode;
    using ReplaceCode = typename M::ReplaceCode;

    KeyedRecordSlot(ServiceContainer& context, IRecordSlotRule<M>& rule) : Container(rule), context_(context), rule_(rule) {}

    ServiceContainer& Context() const { return context_; }
    IObservableProperty<Item>& Current() { return Holder(); }
    const Item& CurrentRecord() const { return Holder().Value(); }
    bool HasCurrent() const { return bool(CurrentRecord()); }
    /// Bypasses the rule.
    void SetCurrent(Item item) { Holder().Set(std::move(item)); }

    /// A slot that holds a record is full.
    AddCode CanAdd(const Item& item) const {
        return Guarded(*this, M::Add.failed, [&] { return HasCurrent() ? M::Add.full : rule_.CanAdd(item); });
    }
    AddCode Add(Item item, const Ref<Shared>& context = {}) {
        return Guarded(*this, M::Add.failed, [&] {
            auto result = CanAdd(item);
            if (result == M::Add.ok) Change(item, [&](const Item&) { rule_.OnAdded(item, context); });
            return result;
        });
    }

    RemoveCode CanRemove(const Item& item) const {
        return Guarded(*this, M::Remove.failed, [&] {
            if (auto result = rule_.CanRemove(item); result != M::Remove.ok) return result;
            return CurrentRecord() == item ? M::Remove.ok : M::Remove.notFound;
        });
    }
    /// Puts the result of the rule's CreateReplacement into the slot.
    RemoveCode Remove(Item item) {
        return Guarded(*this, M::Remove.failed, [&] {
            if (auto result = CanRemove(item); result != M::Remove.ok) return result;
            auto replacement = rule_.CreateReplacement();
            Change(replacement, [&](const Item& removed) { rule_.OnRemoved(removed, replacement); });
            return M::Remove.ok;
        });
    }

    ReplaceCode CanReplace(const Item& item) const {
        return Guarded(*this, M::Replace.failed, [&] { return CurrentRecord() == item ? M::Replace.duplicate : rule_.CanReplace(item); });
    }
    ReplaceCode Replace(Item item) {
        return Guarded(*this, M::Replace.failed, [&] {
            auto result = CanReplace(item);
            if (result == M::Replace.ok) Change(item, [&](const Item& old) { rule_.OnReplaced(old, item); });
            return result;
        });
    }

    /// Buys a record in exchange for the one that the slot holds.
    RecordChangeCode Exchange(const Item& item) {
        const Item old = CurrentRecord();
        auto check = [&] { return CanReplace(item); };
        return this->ExchangeFor(old, item, check, [&] { return Replace(item); });
    }

    /// Like Exchange, but creates the record from a seed, which may be empty. Returns the new record on success.
    template <class Seed> std::pair<RecordChangeCode, Item> ReplaceWith(const Seed& seed) {
        using enum RecordChangeCode;
        return Guarded(*this, std::pair(Failed, Item()), [&]() -> std::pair<RecordChangeCode, Item> {
            if (!HasCurrent()) return {NothingHeld, {}};
            if (!seed.link) return {NothingNew, {}};
            if (seed.link == CurrentRecord()->GetLink()) return {Same, {}};
            Item item = New<typename M::Record>(CurrentRecord()->Owner(), seed);
            auto result = Exchange(item);
            return {result, result == Done ? item : Item()};
        });
    }

    /// Returns the record's snapshot, or nothing if the slot is empty.
    auto ToSnapshot() const {
        auto current = CurrentRecord();
        return current ? std::optional(current->ToSnapshot()) : std::nullopt;
    }
    /// Loads the saved record, bypassing the rule. If there is none, or its catalogue entry is unknown (reported), uses CreateInitial,
    /// or leaves the slot as it is if the module sets KeepsRecordIfNoneLoads.
    template <class Snapshot, class... A>
    void LoadSnapshot(const Ref<IGameState>& owner, const std::optional<Snapshot>& saved, const A&... arguments) {
        Item record = saved ? this->Restore(owner, *saved, arguments...) : Item();
        if (!record && M::KeepsRecordIfNoneLoads) return;
        if (!record) record = rule_.CreateInitial();
        initialized_ = true;
        SetCurrent(std::move(record));
    }

    /// Calls a function on the record, if there is one.
    template <class Call, class... A> void ForEach(Call&& call, A&&... arguments) const {
        if (auto current = CurrentRecord()) std::invoke(call, *current, arguments...);
    }

private:
    /// Stores the record and passes the previous one to `notifyRule`. An exception restores the previous record.
    void Change(const Item& item, FunctionRef<void(const Item&)> notifyRule) {
        const Item previous = CurrentRecord();
        auto change = [&] {
            SetCurrent(item);
            notifyRule(previous);
        };
        UndoOnError(change, [&] { SetCurrent(previous); });
    }
    /// Initialized on first use, because the rule is often still under construction when the slot is created.
    ObservableValue<Item>& Holder() const {
        if (!initialized_) {
            auto initial = rule_.CreateInitial();
            initialized_ = true;
            holder_.Set(std::move(initial));
        }
        return holder_;
    }

    ServiceContainer& context_;
    IRecordSlotRule<M>& rule_;
    mutable ObservableValue<Item> holder_;
    mutable bool initialized_ = false;
};

}
