#pragma once
#include "api/IOperationCosts.h"
#include "core/ServiceContainer.h"
#include "records/Undo.h"
#include "records/money/Payment.h"
#include "records/money/StatusValue.h"

namespace game {

/// Describes one paid change of a record: its price, its check and the change itself.
///
///     static constexpr PaidOperation SizeChange{PricedChange::FishSize, &Fish::CheckSize, &Fish::ApplySize};
///     auto status = Fish::SizeChange.Run(fish, size, placement);
///
/// The price is a `PricedChange` or a member function of the record. The check's return type selects the family of result codes.
/// If the change returns void, the operation returns the check's status.
template <class Price, class CheckStep, class ApplyStep> struct PaidOperation;
template <class Price, class CheckStep, class ApplyStep>
PaidOperation(Price, CheckStep, ApplyStep) -> PaidOperation<Price, CheckStep, ApplyStep>;

template <class Price, class Base, class Checked, class R, class Applied, class V, class... A>
struct PaidOperation<Price, Checked (Base::*)(V, A...) const, Applied (R::*)(V, A...)> {
    using Record = R;
    using Value = std::remove_cvref_t<V>;
    using Code = decltype(StatusOf(std::declval<Checked>()));
    static constexpr const PaidCodes<Code>& Codes = PaidCodesOf<Code>;

    Price price;
    Checked (Base::*check)(V, A...) const;
    Applied (R::*apply)(V, A...);

    Amount CostFor(const R& record) const {
        if constexpr (std::is_same_v<Price, PricedChange>)
            return record.Context().template Resolve<IOperationCosts>().CostOf(price, record);
        else return (record.*price)();
    }
    Checked Check(const R& record, V value, A... arguments) const {
        Checked checked = Codes.failed;
        auto cost = [&] { return CostFor(record); };
        auto status = Code(CheckPaid(record, Codes, cost, [&] { return RunCheck(checked, record, value, arguments...); }));
        return status == StatusOf(checked) ? checked : Checked(status);
    }
    Code Run(R& record, V value, A... arguments) const {
        return RunAndStore([](const Value&) {}, value, record, value, arguments...);
    }
    /// Like Run, but stores the accepted value before the record's change, and stores `previous` again if that is refused or throws.
    Code RunAndStore(FunctionRef<void(const Value&)> store, const Value previous, R& record, V value, A... arguments) const {
        Checked checked = Codes.failed;
        Code status = Codes.failed;
        auto storeAndApply = [&] {
            const Value accepted = AcceptedValue(checked, value);
            store(accepted);
            status = StatusOf(checked);
            if constexpr (std::is_void_v<Applied>) (record.*apply)(accepted, arguments...);
            else status = (record.*apply)(accepted, arguments...);
            return Codes.IsOk(status);
        };
        auto cost = [&] { return CostFor(record); };
        auto runCheck = [&] { return RunCheck(checked, record, value, arguments...); };
        return Code(RunPaid(record, Codes, cost, runCheck, [&] {
            UndoOnFailure(storeAndApply, [&] { store(previous); });
            return status;
        }));
    }

private:
    Code RunCheck(Checked& checked, const R& record, V value, A... arguments) const {
        checked = (record.*check)(value, arguments...);
        return StatusOf(checked);
    }
};

}
