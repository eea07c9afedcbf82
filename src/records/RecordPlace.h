#pragma once
#include "core/IErrorReporter.h"
#include "records/IRecordPlace.h"
#include "records/Payment.h"
#include "records/RecordRules.h"

namespace game {

/// What sets and slots do alike: they answer in the module's results, and let their records be bought and given up.
/// Container is the class that derives from this one; it brings CanAdd, Add, CanRemove and Remove.
template <class M, class Container> class RecordPlace : public IRecordPlace<M> {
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
    AddResult CheckItem(const Item& item) {
        return Guarded(Self(), M::AddResults.failed, [&] { return item->CanRunIn(*this); });
    }
    /// Buys it. Bought is bought: an error of the rule that hears of it is only reported.
    virtual AddResult CheckAndRun(Item item, const Ref<Shared>& argument = {}) {
        auto answer = Guarded(Self(), M::AddResults.failed, [&] { return item->RunIn(*this, argument); });
        if (answer != M::AddResults.ok) return answer;
        return Guarded(Self(), answer, [&] { return setRule_.OnItemRun(item, argument), answer; });
    }
    /// Whether the record could be given up.
    RemoveResult CheckItemWithCode(const Item& item, RecordScope scope = RecordScope::All) {
        return Guarded(Self(), M::RemoveResults.failed, [&] { return item->CanRunWithCode(*this, scope); });
    }
    /// Gives it up. An error of the rule that hears of it is only reported.
    virtual RemoveResult CheckAndRunWithCode(Item item, RecordScope scope = RecordScope::All) {
        auto answer = Guarded(Self(), M::RemoveResults.failed, [&] { return item->RunWithCode(*this, scope); });
        if (answer != M::RemoveResults.ok) return answer;
        return Guarded(Self(), answer, [&] { return setRule_.OnItemRunWithCode(item), answer; });
    }

protected:
    explicit RecordPlace(IRecordSetRule<M>& rule) : setRule_(rule) {}
    ~RecordPlace() = default;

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
            constexpr PaidCodes<RecordChangeCode> codes{Done, NotPaid, Failed};
            auto owner = old->Owner();
            auto refund = old->RefundValue();
            return PayFor(*owner, item->Price(), codes,
                          [&] { return CreditFor(*owner, refund, codes, [&] { return ToChange(replace()); }); });
        });
    }

private:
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
