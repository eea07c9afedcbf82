#pragma once
#include "records/RecordTexts.h"
#include "records/money/Payment.h"
#include "text/keys/CommonKeys.h"

namespace game {

/// The result of a priced operation. Any other number is a refusal by the record. The numbers are fixed.
enum class PricedCode : std::uint8_t { Done, NotPaid, Failed, Locked };
template <> inline constexpr PaidCodes<PricedCode> PaidCodesOf<PricedCode>{PricedCode::Done, PricedCode::NotPaid, PricedCode::Failed};
inline constexpr ResultText<PricedCode> PricedTexts[]{{PricedCode::Locked, CommonKeys::Locked}};

/// The result code, and the object that the operation produced.
template <class T> struct PricedOutcome {
    PricedCode code{};
    Ref<T> product;
};

/// An operation that a record performs for its own price. The record provides
///
///     PricedCode CheckRun() const;
///     PricedOutcome<Shell> Run();
///
template <class R> class PricedOperation {
public:
    using Outcome = decltype(std::declval<R&>().Run());

    static PricedCode Check(const R& record) {
        auto cost = [&] { return record.Price(); };
        return PricedCode(CheckPaid(record, Codes, cost, [&] { return record.CheckRun(); }));
    }
    static Outcome Run(R& record) {
        Outcome outcome;
        auto cost = [&] { return record.Price(); };
        auto check = [&] { return record.CheckRun(); };
        outcome.code = PricedCode(RunPaid(record, Codes, cost, check, [&] {
            outcome = record.Run();
            return outcome.code;
        }));
        return outcome;
    }

private:
    static constexpr auto& Codes = PaidCodesOf<PricedCode>;
};

}
