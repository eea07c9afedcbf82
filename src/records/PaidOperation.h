#pragma once
#include "api/IOperationCosts.h"
#include "core/IErrorReporter.h"
#include "core/ServiceContainer.h"
#include "records/Payment.h"
#include "records/StatusValue.h"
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
/// Checks, pays and changes. The change is given the answer of the check; it asks no account again.
template <class R, class Code, class Cost, class Check, class Change>
Code RunPaid(const R& record, const PaidCodes<Code>& codes, Cost&& cost, Check&& check, Change&& change) {
    return Guarded(record, codes.failed, [&]() -> Code {
        auto payer = record.Owner();
        const Amount price = cost();
        if (payer->GetAmounts().IsShortOf(price)) return codes.notPaid;
        const auto allowed = check();
        if (!codes.IsDone(StatusOf(allowed))) return StatusOf(allowed);
        return PayFor(*payer, price, codes, [&] { return change(allowed); });
    });
}

/// What a record says about one of its changes that cost money: its price, whether it is allowed, and the change itself.
///
///     static constexpr PaidOperation SizeChange{PricedChange::FishSize, &Fish::CheckSize, &Fish::ApplySize};
///     auto status = Fish::SizeChange.Run(fish, size, placement);
///
/// The price is a priced change or an operation of the record. The type of the check's answers says in whose codes all of it answers.
/// When the check accepts another value than the one asked for, the change gets that one as its first argument.
template <class Price, class CheckStep, class ApplyStep> struct PaidOperation {
    Price price;
    CheckStep check;
    ApplyStep apply;

    constexpr PaidOperation(Price price, CheckStep check, ApplyStep apply) : price(price), check(check), apply(apply) {}

    template <class R> Amount CostFor(const R& record) const {
        if constexpr (std::is_same_v<Price, PricedChange>) return record.Context().template Resolve<IOperationCosts>().CostOf(price, record);
        else return std::invoke(price, record);
    }
    template <class R, class... A> auto Check(const R& record, const A&... arguments) const {
        return CheckPaid(record, CodesFor<R, A...>(), [&] { return CostFor(record); }, [&] { return std::invoke(check, record, arguments...); });
    }
    template <class R, class V, class... A> auto Run(R& record, const V& value, const A&... arguments) const {
        return RunWith(record, value, [&](const auto& allowed, const V& accepted) { return Apply(record, allowed, accepted, arguments...); },
                       arguments...);
    }

    /// Run with another change in place of the record's own: it gets the check's answer and the accepted value.
    template <class R, class V, class Change, class... A>
    auto RunWith(R& record, const V& value, Change&& change, const A&... arguments) const {
        return RunPaid(record, CodesFor<R, V, A...>(), [&] { return CostFor(record); }, [&] { return std::invoke(check, record, value, arguments...); },
                       [&](const auto& allowed) { return change(allowed, AcceptedValue(allowed, value)); });
    }
    /// The record's own change. Without an answer of its own it succeeds as the check did.
    template <class R, class Answer, class... A> auto Apply(R& record, const Answer& allowed, const A&... arguments) const {
        if constexpr (!std::is_void_v<std::invoke_result_t<ApplyStep, R&, const A&...>>) return std::invoke(apply, record, arguments...);
        else return std::invoke(apply, record, arguments...), StatusOf(allowed);
    }

private:
    template <class R, class... A> static constexpr const auto& CodesFor() {
        return PaidCodesOf<decltype(StatusOf(std::declval<std::invoke_result_t<CheckStep, const R&, const A&...>>()))>;
    }
};

}
