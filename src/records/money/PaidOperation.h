#pragma once
#include "api/IOperationCosts.h"
#include "core/IErrorReporter.h"
#include "core/ServiceContainer.h"
#include "records/money/Payment.h"
#include "records/money/StatusValue.h"
#include <functional>

namespace game {

/// Whether the owner of a record could pay for a change and the record would allow it. The record isn't asked when the money is short.
template <class R, class Code, class Cost, class Check, class Answer = std::invoke_result_t<Check>>
Answer CheckPaid(const R& record, const PaidCodes<Code>& codes, Cost&& cost, Check&& check) {
    return Guarded(record, codes.failed, [&]() -> Answer {
        if (record.Owner()->GetAmounts().IsShortOf(cost())) return codes.notPaid;
        return check();
    });
}
/// Checks, pays and changes. The change gets the answer of the check, and asks no account again.
template <class R, class Code, class Cost, class Check, class Change>
Code RunPaid(const R& record, const PaidCodes<Code>& codes, Cost&& cost, Check&& check, Change&& change) {
    return Guarded(record, codes.failed, [&]() -> Code {
        auto payer = record.Owner();
        const Amount price = cost();
        if (payer->GetAmounts().IsShortOf(price)) return codes.notPaid;
        const auto allowed = check();
        if (!codes.IsOk(StatusOf(allowed))) return StatusOf(allowed);
        return PayFor(*payer, price, codes, [&] { return change(allowed); });
    });
}

/// What a record says about one of its changes that cost money: its price, whether it is allowed, and the change itself.
///
///     static constexpr PaidOperation SizeChange{PricedChange::FishSize, &Fish::CheckSize, &Fish::ApplySize};
///     auto status = Fish::SizeChange.Run(fish, size, placement);
///
/// The price is a priced change or an operation of the record. The type of the check's answers says in whose codes all of it answers;
/// a change without an answer of its own ends as the check did.
template <class Price, class CheckStep, class ApplyStep> struct PaidOperation;
template <class Price, class CheckStep, class ApplyStep>
PaidOperation(Price, CheckStep, ApplyStep) -> PaidOperation<Price, CheckStep, ApplyStep>;

template <class Price, class Base, class Answer, class R, class Applied, class V, class... A>
struct PaidOperation<Price, Answer (Base::*)(V, A...) const, Applied (R::*)(V, A...)> {
    using Record = R;
    using Value = std::remove_cvref_t<V>;
    using Code = decltype(StatusOf(std::declval<Answer>()));
    static constexpr const PaidCodes<Code>& Codes = PaidCodesOf<Code>;

    Price price;
    Answer (Base::*check)(V, A...) const;
    Applied (R::*apply)(V, A...);

    Amount CostFor(const R& record) const {
        if constexpr (std::is_same_v<Price, PricedChange>)
            return record.Context().template Resolve<IOperationCosts>().CostOf(price, record);
        else return std::invoke(price, record);
    }
    Answer Check(const R& record, V value, A... arguments) const {
        return CheckPaid(
            record, Codes, [&] { return CostFor(record); }, [&] { return (record.*check)(value, arguments...); });
    }
    Code Run(R& record, V value, A... arguments) const {
        return RunWith([](const Value&, auto&& apply) { return apply(); }, record, value, arguments...);
    }
    /// Run with something around the record's own change: it gets the accepted value and the change to call.
    template <class Around> Code RunWith(Around&& around, R& record, V value, A... arguments) const {
        return RunPaid(
            record, Codes, [&] { return CostFor(record); }, [&] { return (record.*check)(value, arguments...); },
            [&](const Answer& allowed) {
                const Value accepted = AcceptedValue(allowed, value);
                return around(accepted, [&]() -> Code {
                    if constexpr (std::is_void_v<Applied>) {
                        (record.*apply)(accepted, arguments...);
                        return StatusOf(allowed);
                    } else {
                        return (record.*apply)(accepted, arguments...);
                    }
                });
            });
    }
};

}
