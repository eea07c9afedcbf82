#pragma once
#include "records/RecordTexts.h"
#include "records/money/PaidOperation.h"
#include "text/keys/CommonKeys.h"

namespace game {

/// How it ends to have a record do something for its price. Any other number is a refusal by the record. The numbers are fixed.
enum class PricedCode : std::uint8_t { Done, NotPaid, Failed, Locked };
template <> inline constexpr PaidCodes<PricedCode> PaidCodesOf<PricedCode>{PricedCode::Done, PricedCode::NotPaid, PricedCode::Failed};
inline constexpr ResultText<PricedCode> PricedTexts[]{{PricedCode::Locked, CommonKeys::Locked}};

/// The code, and what the record made for the money.
template <class T> struct PricedOutcome {
    PricedCode code{};
    Ref<T> made;
};

/// Something that a record does for its own price. The record brings
///
///     PricedCode CheckRun() const;
///     PricedOutcome<Shell> Run();
///
template <class R> class PricedOperation {
public:
    using Outcome = decltype(std::declval<R&>().Run());

    static PricedCode Check(const R& record) {
        return CheckPaid(
            record, Codes, [&] { return record.Price(); }, [&] { return record.CheckRun(); });
    }
    static Outcome Run(R& record) {
        Outcome outcome;
        outcome.code = RunPaid(
            record, Codes, [&] { return record.Price(); }, [&] { return record.CheckRun(); },
            [&](auto) {
                outcome = record.Run();
                return outcome.code;
            });
        return outcome;
    }

private:
    static constexpr auto& Codes = PaidCodesOf<PricedCode>;
};

}
