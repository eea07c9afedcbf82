#pragma once
#include "records/IFlaggedRecord.h"
#include "records/RecordCodes.h"
#include "records/containers/IRecordContainer.h"
#include "records/money/PaidOperation.h"

namespace game {

/// A record of module M: whose it is, and how it is bought and given up. M::Record derives from this.
template <class M> class ModuleRecord : public virtual Shared {
public:
    using AddResult = typename M::AddResult;
    using RemoveResult = typename M::RemoveResult;
    using Place = IRecordContainer<M>;

    explicit ModuleRecord(const Ref<IGameState>& owner) : context_(owner->Context()), owner_(owner) {}

    ServiceContainer& Context() const { return context_; }
    Ref<IGameState> Owner() const { return owner_.Lock(); }
    /// What it costs, and what comes back for it.
    virtual Amount Price() const { return Amount::Zero; }
    virtual Amount RefundValue() const { return Amount::Zero; }
    /// Told last, after everybody else knows.
    virtual void OnBought() {}

    AddResult CanBuyInto(Place& place) {
        return CheckPaid(
            *this, M::AddResults, [&] { return Price(); }, [&] { return place.CanAddRecord(Self()); });
    }
    /// Buys the record into the place. The place's rule is told the argument.
    AddResult BuyInto(Place& place, const Ref<Shared>& argument = {}) {
        return RunPaid(
            *this, M::AddResults, [&] { return Price(); }, [&] { return place.CanAddRecord(Self()); },
            [&](auto) { return place.AddRecord(Self(), argument); });
    }
    /// A locked record stays when it isn't meant by itself.
    RemoveResult CanSellFrom(Place& place, RecordScope scope) {
        return Guarded(*this, M::RemoveResults.failed, [&] {
            return scope == RecordScope::Unlocked && IsLocked(*Self()) ? M::RemoveResults.locked : place.CanRemoveRecord(Self());
        });
    }
    /// Gives the record up for its refund.
    RemoveResult SellFrom(Place& place, RecordScope scope) {
        return Guarded(*this, M::RemoveResults.failed, [&] {
            auto answer = CanSellFrom(place, scope);
            if (answer != M::RemoveResults.ok) return answer;
            return CreditFor(*Owner(), RefundValue(), M::RemoveResults, [&] { return place.RemoveRecord(Self()); });
        });
    }

private:
    Ref<typename M::Record> Self() { return static_cast<typename M::Record*>(this); }
    ServiceContainer& context_;
    WeakRef<IGameState> owner_;
};

}
