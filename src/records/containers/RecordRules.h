#pragma once
#include "base/Ref.h"
#include "records/RecordCodes.h"
#include <limits>

namespace game {

/// What a list of records asks and tells the object that it belongs to. Every answer allows everything unless overridden.
template <class M> class IRecordListRule {
public:
    using Item = Ref<typename M::Record>;

    virtual typename M::AddCode CanAdd(const Item&) { return M::Add.ok; }
    virtual typename M::RemoveCode CanRemove(const Item&) { return M::Remove.ok; }
    virtual typename M::ReplaceCode CanReplace(const Item& /*old*/, const Item& /*item*/) { return M::Replace.ok; }
    /// Before two records change places, or one moves next to the other.
    virtual MoveOutcome CanMove(const Item&, const Item& /*other*/) { return MoveOutcome::Done; }
    /// How many records the list may hold, for this one to be added; without one: in general.
    virtual int MaxCount(const Item&) { return std::numeric_limits<int>::max(); }

    /// Told when the change is made. An error here takes the change back.
    virtual void OnAdded(const Item&, const Ref<Shared>& /*context*/) {}
    virtual void OnRemoved(const Item&, int /*formerIndex*/) {}
    virtual void OnReplaced(const Item& /*old*/, const Item& /*item*/) {}

protected:
    ~IRecordListRule() = default;
};

/// What sets and slots ask and tell besides when records are bought and given up.
template <class M> class IRecordSetRule {
public:
    using Item = Ref<typename M::Record>;

    virtual typename M::AddResult CanAddRecord(const Item&) { return M::AddResults.ok; }
    virtual typename M::RemoveResult CanRemoveRecord(const Item&) { return M::RemoveResults.ok; }
    /// Told after a record was bought.
    virtual void OnBought(const Item&, const Ref<Shared>& /*argument*/) {}
    /// Told after a record was given up.
    virtual void OnSold(const Item&) {}

protected:
    ~IRecordSetRule() = default;
};

/// What a slot asks and tells the object that it belongs to.
template <class M> class IRecordSlotRule : public IRecordSetRule<M> {
public:
    using typename IRecordSetRule<M>::Item;

    /// The record that the slot starts with, and the one that takes the place of a removed one; none by default.
    virtual Item CreateInitial() { return {}; }
    virtual Item CreateReplacement() { return {}; }

    virtual typename M::AddCode CanAdd(const Item&) { return M::Add.ok; }
    /// Also asked about records that the slot doesn't hold.
    virtual typename M::RemoveCode CanRemove(const Item&) { return M::Remove.ok; }
    virtual typename M::ReplaceCode CanReplace(const Item&) { return M::Replace.ok; }

    /// Told when the change is made. An error here takes the change back.
    virtual void OnAdded(const Item&, const Ref<Shared>& /*context*/) {}
    virtual void OnRemoved(const Item&, const Item& /*replacement*/) {}
    virtual void OnReplaced(const Item& /*old*/, const Item& /*item*/) {}

protected:
    ~IRecordSlotRule() = default;
};

}
