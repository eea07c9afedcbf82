#pragma once
#include "core/IErrorReporter.h"
#include "records/IFlaggedRecord.h"
#include "records/RecordCodes.h"
#include "records/containers/IRecordContainer.h"
#include "records/money/PaidOperation.h"

namespace game {

/// The base of M::Record: its owner, and how it is bought and sold.
template <class M> class ModuleRecord : public virtual Shared {
public:
    using AddResult = typename M::AddResult;
    using RemoveResult = typename M::RemoveResult;
    using Container = IRecordContainer<M>;

    explicit ModuleRecord(const Ref<IGameState>& owner) : context_(owner->Context()), owner_(owner) {}

    ServiceContainer& Context() const { return context_; }
    Ref<IGameState> Owner() const { return owner_.Lock(); }
    /// The purchase price, and the refund for selling the record.
    virtual Amount Price() const { return Amount::Zero; }
    virtual Amount RefundValue() const { return Amount::Zero; }
    /// Called after a purchase, once the rule and the tally were notified.
    virtual void OnBought() {}
    /// Called after a sale, once the rule and the tally were notified.
    virtual void OnSold() {}

    AddResult CanBuyInto(Container& container) {
        auto cost = [&] { return Price(); };
        return AddResult(CheckPaid(*this, M::AddResults, cost, [&] { return container.CanAddRecord(Self()); }));
    }
    /// Pays for the record and adds it to the container. `argument` is passed to the container's rule.
    AddResult BuyInto(Container& container, const Ref<Shared>& argument = {}) {
        auto cost = [&] { return Price(); };
        auto check = [&] { return container.CanAddRecord(Self()); };
        return AddResult(RunPaid(*this, M::AddResults, cost, check, [&] { return container.AddRecord(Self(), argument); }));
    }
    /// Refuses a locked record if the scope is Unlocked.
    RemoveResult CanSellFrom(Container& container, RecordScope scope) {
        return Guarded(*this, M::RemoveResults.failed, [&] {
            return scope == RecordScope::Unlocked && IsLocked(*Self()) ? M::RemoveResults.locked : container.CanRemoveRecord(Self());
        });
    }
    /// Removes the record from the container and credits its refund.
    RemoveResult SellFrom(Container& container, RecordScope scope) {
        return Guarded(*this, M::RemoveResults.failed, [&] {
            auto result = CanSellFrom(container, scope);
            if (result != M::RemoveResults.ok) return result;
            return RemoveResult(CreditFor(*Owner(), RefundValue(), M::RemoveResults.ok, [&] { return container.RemoveRecord(Self()); }));
        });
    }

private:
    Ref<typename M::Record> Self() { return static_cast<typename M::Record*>(this); }
    ServiceContainer& context_;
    WeakRef<IGameState> owner_;
};

}
