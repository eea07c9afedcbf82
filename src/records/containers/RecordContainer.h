#pragma once
#include "api/ITally.h"
#include "core/IErrorReporter.h"
#include "records/containers/IRecordContainer.h"
#include "records/containers/RecordRules.h"
#include "records/money/Payment.h"

namespace game {

/// What sets and slots do alike: they answer in the module's results, and let their records be bought and given up.
/// Container is the class that derives from this one; it brings CanAdd, Add, CanRemove and Remove.
template <class M, class Container> class RecordContainer : public IRecordContainer<M> {
public:
    using Item = Ref<typename M::Record>;
    using AddResult = typename M::AddResult;
    using RemoveResult = typename M::RemoveResult;

    AddResult CanAddRecord(const Item& item) const override {
        return Guarded(Self(), M::AddResults.failed, [&] {
            auto answer = Self().CanAdd(item);
            return answer == M::Add.ok ? setRule_.CanAddRecord(item) : M::ToResult(answer);
        });
    }
    AddResult AddRecord(const Item& item, const Ref<Shared>& context = {}) override { return M::ToResult(Self().Add(item, context)); }
    RemoveResult CanRemoveRecord(const Item& item) const override {
        return Guarded(Self(), M::RemoveResults.failed, [&] {
            auto answer = Self().CanRemove(item);
            return answer == M::Remove.ok ? setRule_.CanRemoveRecord(item) : M::ToResult(answer);
        });
    }
    RemoveResult RemoveRecord(const Item& item) override { return M::ToResult(Self().Remove(item)); }

    /// Whether the record could be bought into this place.
    AddResult CanBuy(const Item& item) {
        return Guarded(Self(), M::AddResults.failed, [&] { return item->CanBuyInto(*this); });
    }
    /// Buys it. Bought is bought: an error of those that hear of it is only reported.
    AddResult Buy(Item item, const Ref<Shared>& argument = {}) {
        Amount price;
        auto answer = Guarded(Self(), M::AddResults.failed, [&] {
            price = item->Price();
            return item->BuyInto(*this, argument);
        });
        if (answer == M::AddResults.ok) {
            Tell([&] { setRule_.OnBought(item, argument); });
            Tell([&] { item->Owner()->GetTally().OnRecordAdded(*item, price); });
            Tell([&] { item->OnBought(); });
        }
        return answer;
    }
    /// Whether the record could be given up.
    RemoveResult CanSell(const Item& item, RecordScope scope = RecordScope::All) {
        return Guarded(Self(), M::RemoveResults.failed, [&] { return item->CanSellFrom(*this, scope); });
    }
    /// Gives it up. An error of those that hear of it is only reported.
    RemoveResult Sell(Item item, RecordScope scope = RecordScope::All) {
        Amount refund;
        auto answer = Guarded(Self(), M::RemoveResults.failed, [&] {
            refund = item->RefundValue();
            return item->SellFrom(*this, scope);
        });
        if (answer == M::RemoveResults.ok) {
            Tell([&] { setRule_.OnSold(item); });
            Tell([&] { item->Owner()->GetTally().OnRecordRemoved(*item, refund); });
        }
        return answer;
    }

protected:
    explicit RecordContainer(IRecordSetRule<M>& rule) : setRule_(rule) {}
    ~RecordContainer() = default;

    /// Pays for the new record and out the old one, whose owner it is about. When they don't change places, all money is back.
    template <class Check, class Replace>
    RecordChangeCode ExchangeFor(const Item& old, const Item& item, Check&& check, Replace&& replace) {
        using enum RecordChangeCode;
        return Guarded(Self(), Failed, [&] {
            if (!old) return NothingHeld;
            if (!item) return NothingNew;
            auto answer = ToChange(check());
            if (answer == Done) answer = ToChange(setRule_.CanAddRecord(item));
            if (answer == Done) answer = ToChange(setRule_.CanRemoveRecord(old));
            if (answer != Done) return answer;
            auto owner = old->Owner();
            const Amount price = item->Price(), refund = old->RefundValue();
            answer = SettleFor(*owner, price, refund, PaidCodesOf<RecordChangeCode>, [&] { return ToChange(replace()); });
            if (answer == Done) {
                Tell([&] { owner->GetTally().OnRecordAdded(*item, price); });
                Tell([&] { owner->GetTally().OnRecordRemoved(*old, refund); });
            }
            return answer;
        });
    }

    /// The record that was saved. None, and a report, when the game no longer knows what it was made from.
    template <class Snapshot, class... A> Item Restore(const Ref<IGameState>& owner, const Snapshot& saved, const A&... arguments) const {
        Item record = M::Record::Restore(owner, saved, arguments...);
        if (!record) {
            ResultException error("What a saved thing was made from isn't known any more.", ErrorKind::NotFound);
            Self().Context().template Resolve<IErrorReporter>().Report(typeid(Self()), std::make_exception_ptr(error));
        }
        return record;
    }

private:
    /// An error that changes nothing any more is only reported.
    template <class News> void Tell(News&& news) const { ReportErrors(Self().Context(), typeid(Self()), news); }
    static constexpr RecordChangeCode ToChange(typename M::ReplaceCode code) {
        using enum RecordChangeCode;
        constexpr auto& codes = M::Replace;
        return code == codes.ok          ? Done
               : code == codes.duplicate ? Same
               : code == codes.notFound  ? NothingHeld
               : code == codes.failed    ? Failed
                                         : Refused;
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
