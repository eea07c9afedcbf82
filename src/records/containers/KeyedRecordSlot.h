#pragma once
#include "core/ObservableValue.h"
#include "records/containers/RecordContainer.h"
#include "records/money/Payment.h"
#include <functional>
#include <optional>

namespace game {

/// The one record of its kind that an owner holds, changed under the owner's rule like a set.
/// An error on the way is reported, answered as failed, and leaves the slot as it was.
template <class M> class KeyedRecordSlot : public RecordContainer<M, KeyedRecordSlot<M>> {
    using Place = RecordContainer<M, KeyedRecordSlot<M>>;

public:
    using typename Place::Item;
    using AddCode = typename M::AddCode;
    using RemoveCode = typename M::RemoveCode;
    using ReplaceCode = typename M::ReplaceCode;

    KeyedRecordSlot(ServiceContainer& context, IRecordSlotRule<M>& rule) : Place(rule), context_(context), rule_(rule) {}

    ServiceContainer& Context() const { return context_; }
    IObservableProperty<Item>& Current() { return Holder(); }
    const Item& CurrentRecord() const { return Holder().Value(); }
    bool HasCurrent() const { return bool(CurrentRecord()); }
    /// Asks and tells no rule.
    void SetCurrent(Item item) { Holder().Set(std::move(item)); }

    /// A slot that holds a record is full.
    AddCode CanAdd(const Item& item) const {
        return Guarded(*this, M::Add.failed, [&] { return HasCurrent() ? M::Add.full : rule_.CanAdd(item); });
    }
    AddCode Add(Item item, const Ref<Shared>& context = {}) {
        return Guarded(*this, M::Add.failed, [&] {
            auto answer = CanAdd(item);
            return answer == M::Add.ok ? Change(M::Add, item, [&](auto&) { rule_.OnAdded(item, context); }) : answer;
        });
    }

    RemoveCode CanRemove(const Item& item) const {
        return Guarded(*this, M::Remove.failed, [&] {
            if (auto answer = rule_.CanRemove(item); answer != M::Remove.ok) return answer;
            return CurrentRecord() == item ? M::Remove.ok : M::Remove.notFound;
        });
    }
    /// The rule's replacement takes the place of the record.
    RemoveCode Remove(Item item) {
        return Guarded(*this, M::Remove.failed, [&] {
            if (auto answer = CanRemove(item); answer != M::Remove.ok) return answer;
            auto replacement = rule_.CreateReplacement();
            return Change(M::Remove, replacement, [&](auto& removed) { rule_.OnRemoved(removed, replacement); });
        });
    }

    ReplaceCode CanReplace(const Item& item) const {
        return Guarded(*this, M::Replace.failed, [&] { return CurrentRecord() == item ? M::Replace.duplicate : rule_.CanReplace(item); });
    }
    ReplaceCode Replace(Item item) {
        return Guarded(*this, M::Replace.failed, [&] {
            auto answer = CanReplace(item);
            return answer == M::Replace.ok ? Change(M::Replace, item, [&](auto& old) { rule_.OnReplaced(old, item); }) : answer;
        });
    }

    /// Buys a record in exchange for the one that the slot holds.
    RecordChangeCode Exchange(const Item& item) {
        const Item old = CurrentRecord();
        return this->ExchangeFor(
            old, item, [&] { return CanReplace(item); }, [&] { return Replace(item); });
    }

    /// The same with a record that is still to be made; the seed may be empty. Answers the new record, when it is there.
    template <class Seed> std::pair<RecordChangeCode, Item> ReplaceWith(const Seed& seed) {
        using enum RecordChangeCode;
        return Guarded(*this, std::pair(Failed, Item()), [&]() -> std::pair<RecordChangeCode, Item> {
            if (!HasCurrent()) return {NothingHeld, {}};
            if (!seed.link) return {NothingNew, {}};
            if (seed.link == CurrentRecord()->GetLink()) return {Same, {}};
            Item item = New<typename M::Record>(CurrentRecord()->Owner(), seed);
            auto answer = Exchange(item);
            return {answer, answer == Done ? item : Item()};
        });
    }

    /// What is stored of the record, when there is one.
    auto ToSnapshot() const {
        auto current = CurrentRecord();
        return current ? std::optional(current->ToSnapshot()) : std::nullopt;
    }
    /// Puts the record that was saved into the slot without asking the rule; one that is unknown is reported. Without any the slot starts anew.
    template <class Snapshot, class... A>
    void LoadSnapshot(const Ref<IGameState>& owner, const std::optional<Snapshot>& saved, const A&... arguments) {
        Item record = saved ? this->Restore(owner, *saved, arguments...) : Item();
        if (!record) record = rule_.CreateInitial();
        wasFilled_ = true;
        SetCurrent(std::move(record));
    }

    /// Calls an operation of the record, when there is one.
    template <class Call, class... A> void ForEach(Call&& call, A&&... arguments) const {
        if (auto current = CurrentRecord()) std::invoke(call, *current, arguments...);
    }

private:
    /// Puts the record in and tells the rule what was there before; an error puts that one back.
    template <class Codes, class Tell> auto Change(const Codes& codes, const Item& item, Tell&& tell) {
        const Item previous = CurrentRecord();
        return Provisionally(
            codes, [&] { SetCurrent(item); }, [&] { SetCurrent(previous); }, [&] { tell(previous); });
    }
    /// Filled on first use: the rule is often the object under construction.
    ObservableValue<Item>& Holder() const {
        if (!wasFilled_) {
            auto initial = rule_.CreateInitial();
            wasFilled_ = true;
            holder_.Set(std::move(initial));
        }
        return holder_;
    }

    ServiceContainer& context_;
    IRecordSlotRule<M>& rule_;
    mutable ObservableValue<Item> holder_;
    mutable bool wasFilled_ = false;
};

}
