#pragma once
#include "base/Ref.h"
#include "records/RecordCodes.h"
#include <limits>

namespace game {

/// The checks and notifications of a record list, implemented by its owner. By default every change is allowed.
template <class M> class IRecordListRule {
public:
    using Item = Ref<typename M::Record>;

    virtual typename M::AddCode CanAdd(const Item&) { return M::Add.ok; }
    virtual typename M::RemoveCode CanRemove(const Item&) { return M::Remove.ok; }
    virtual typename M::ReplaceCode CanReplace(const Item& /*old*/, const Item& /*item*/) { return M::Replace.ok; }
    /// Called before two records are swapped, or one is moved next to the other.
    virtual MoveOutcome CanMove(const Item&, const Item& /*other*/) { return MoveOutcome::Done; }
    /// Returns the list's capacity for adding this record, or its general capacity for null.
    virtual int MaxCount(const Item&) { return std::numeric_limits<int>::max(); }

    /// Called after the change. An exception undoes it.
    virtual void OnAdded(const Item&, const Ref<Shared>& /*context*/) {}
    virtual void OnRemoved(const Item&, int /*formerIndex*/) {}
    virtual void OnReplaced(const Item& /*old*/, const Item& /*item*/) {}
    /// Called after records were swapped or moved. An exception is reported, but the new order stays.
    virtual void OnMoved() {}

protected:
    ~IRecordListRule() = default;
};

/// The additional checks and notifications of sets and slots for buying and selling.
template <class M> class IRecordSetRule {
public:
    using Item = Ref<typename M::Record>;

    virtual typename M::AddResult CanAddRecord(const Item&) { return M::AddResults.ok; }
    virtual typename M::RemoveResult CanRemoveRecord(const Item&) { return M::RemoveResults.ok; }
    /// Called after a record was bought.
    virtual void OnBought(const Item&, const Ref<Shared>& /*argument*/) {}
    /// Called after a record was sold.
    virtual void OnSold(const Item&) {}

protected:
    ~IRecordSetRule() = default;
};

/// The checks and notifications of a slot, implemented by its owner.
template <class M> class IRecordSlotRule : public IRecordSetRule<M> {
public:
    using typename IRecordSetRule<M>::Item;

    /// Return the slot's first record, and the record that replaces a removed one; null by default.
    virtual Item CreateInitial() { return {}; }
    virtual Item CreateReplacement() { return {}; }

    virtual typename M::AddCode CanAdd(const Item&) { return M::Add.ok; }
    /// Also called for records that the slot doesn't hold.
    virtual typename M::RemoveCode CanRemove(const Item&) { return M::Remove.ok; }
    virtual typename M::ReplaceCode CanReplace(const Item&) { return M::Replace.ok; }

    /// Called after the change. An exception undoes it.
    virtual void OnAdded(const Item&, const Ref<Shared>& /*context*/) {}
    virtual void OnRemoved(const Item&, const Item& /*replacement*/) {}
    virtual void OnReplaced(const Item& /*old*/, const Item& /*item*/) {}

protected:
    ~IRecordSlotRule() = default;
};

}
