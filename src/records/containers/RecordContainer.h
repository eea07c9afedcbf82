#pragma once
#include "api/ITally.h"
#include "core/IErrorReporter.h"
#include "records/catalogue/UnknownEntry.h"
#include "records/containers/IRecordContainer.h"
#include "records/containers/RecordRules.h"
#include "records/money/Payment.h"

namespace game {

/// Calls a listener after a change is final. Its exception is reported and goes no further.
void NotifyListener(const ServiceContainer& context, const std::type_info& container, FunctionRef<void()> notify);

/// The common base of sets and slots: buying, selling, and translating codes into the module's results.
/// Container is the derived class; it provides CanAdd, Add, CanRemove and Remove.
template <class M, class Container> class RecordContainer : public IRecordContainer<M> {
public:
    using Item = Ref<typename M::Record>;
    using AddResult = typename M::AddResult;
    using RemoveResult = typename M::RemoveResult;

    AddResult CanAddRecord(const Item& item) const override {
        return Guarded(Self(), M::AddResults.failed, [&] {
            auto result = Self().CanAdd(item);
            return result == M::Add.ok ? setRule_.CanAddRecord(item) : M::ToResult(result);
        });
    }
    AddResult AddRecord(const Item& item, const Ref<Shared>& context = {}) override { return M::ToResult(Self().Add(item, context)); }
    RemoveResult CanRemoveRecord(const Item& item) const override {
        return Guarded(Self(), M::RemoveResults.failed, [&] {
            auto result = Self().CanRemove(item);
            return result == M::Remove.ok ? setRule_.CanRemoveRecord(item) : M::ToResult(result);
        });
    }
    RemoveResult RemoveRecord(const Item& item) override { return M::ToResult(Self().Remove(item)); }

    /// Returns the result of Buy's checks without changing anything.
    AddResult CanBuy(const Item& item) {
        return Guarded(Self(), M::AddResults.failed, [&] { return item->CanBuyInto(*this); });
    }
    /// Pays for the record and adds it. A listener's exception is reported and does not undo the purchase.
    AddResult Buy(Item item, const Ref<Shared>& argument = {}) {
        Amount price;
        auto result = Guarded(Self(), M::AddResults.failed, [&] {
            price = item->Price();
            return item->BuyInto(*this, argument);
        });
        if (result == M::AddResults.ok) {
            Notify([&] { setRule_.OnBought(item, argument); });
            Notify([&] { item->Owner()->GetTally().OnRecordAdded(*item, price); });
            Notify([&] { item->OnBought(); });
        }
        return result;
    }
    /// Returns the result of Sell's checks without changing anything.
    RemoveResult CanSell(const Item& item, RecordScope scope = RecordScope::All) {
        return Guarded(Self(), M::RemoveResults.failed, [&] { return item->CanSellFrom(*this, scope); });
    }
    /// Removes the record and credits its refund. A listener's exception is reported and does not undo the sale.
    RemoveResult Sell(Item item, RecordScope scope = RecordScope::All) {
        Amount refund;
        auto result = Guarded(Self(), M::RemoveResults.failed, [&] {
            refund = item->RefundValue();
            return item->SellFrom(*this, scope);
        });
        if (result == M::RemoveResults.ok) {
            Notify([&] { setRule_.OnSold(item); });
            Notify([&] { item->Owner()->GetTally().OnRecordRemoved(*item, refund); });
        }
        return result;
    }

protected:
    using ReplaceStep = FunctionRef<typename M::ReplaceCode()>;

    explicit RecordContainer(IRecordSetRule<M>& rule) : setRule_(rule) {}
    ~RecordContainer() = default;

    /// Charges the old record's owner for the new record and refunds the old one. Both are undone if the replacement fails.
    RecordChangeCode ExchangeFor(const Item& old, const Item& item, ReplaceStep check, ReplaceStep replace) {
        using enum RecordChangeCode;
        return Guarded(Self(), Failed, [&] {
            if (!old) return NothingHeld;
            if (!item) return NothingNew;
            auto result = ToChange(check());
            if (result == Done) result = FromRule(setRule_.CanAddRecord(item));
            if (result == Done) result = FromRule(setRule_.CanRemoveRecord(old));
            if (result != Done) return result;
            auto owner = old->Owner();
            const Amount price = item->Price(), refund = old->RefundValue();
            result = RecordChangeCode(SettleFor(*owner, price, refund, PaidCodesOf<RecordChangeCode>, [&] { return ToChange(replace()); }));
            if (result == Done) {
                Notify([&] { owner->GetTally().OnRecordAdded(*item, price); });
                Notify([&] { owner->GetTally().OnRecordRemoved(*old, refund); });
            }
            return result;
        });
    }

    /// Recreates a saved record. Reports an error and returns null if its catalogue entry is unknown.
    /// A record that has several entries instead of one `source` reports them itself.
    template <class Snapshot, class... A> Item Restore(const Ref<IGameState>& owner, const Snapshot& saved, const A&... arguments) const {
        Item record = M::Record::Restore(owner, saved, arguments...);
        if constexpr (requires { saved.source; }) {
            if (!record) ReportUnknownEntry(Self().Context(), typeid(Self()), saved.source);
        }
        return record;
    }

private:
    void Notify(FunctionRef<void()> notify) const { NotifyListener(Self().Context(), typeid(Self()), notify); }
    /// A module whose results don't follow the common pattern provides its own ToChange.
    template <class Code> static constexpr RecordChangeCode FromRule(Code code) {
        if constexpr (requires { M::ToChange(code); }) return M::ToChange(code);
        else return ToChange(code);
    }
    static constexpr RecordChangeCode ToChange(typename M::ReplaceCode code) {
        using enum RecordChangeCode;
        constexpr auto& codes = M::Replace;
        if (code == codes.ok) return Done;
        if (code == codes.duplicate) return Same;
        if (code == codes.notFound) return NothingHeld;
        return code == codes.failed ? Failed : Refused;
    }
    static constexpr RecordChangeCode ToChange(AddResult code) {
        using enum RecordChangeCode;
        constexpr auto& codes = M::AddResults;
        return code == codes.ok ? Done : code == codes.notPaid ? NotPaid : code == codes.failed ? Failed : Refused;
    }
    static constexpr RecordChangeCode ToChange(RemoveResult code) {
        using enum RecordChangeCode;
        constexpr auto& codes = M::RemoveResults;
        return code == codes.ok ? Done : code == codes.notFound ? NothingHeld : code == codes.failed ? Failed : Refused;
    }
    Container& Self() { return static_cast<Container&>(*this); }
    const Container& Self() const { return static_cast<const Container&>(*this); }
    IRecordSetRule<M>& setRule_;
};

}
