/*
 * Moves money around a change and reverses it when the change doesn't succeed. CheckPaid tests the
 * balance and then the record's rules without spending; RunPaid continues with PayFor once the
 * check accepts. SettleFor nests CreditIf inside PayFor, so a failed exchange takes back the
 * refund first and then returns the cost.
 */
#include "records/money/Payment.h"
#include "core/IErrorReporter.h"
#include "records/Undo.h"
#include "records/money/AmountSet.h"

namespace game {

void Pay(IGameState& payer, const Amount& cost) {
    constexpr std::uint8_t nothingWasDeducted = 1;
    auto& balance = payer.GetAmounts();
    AmountSet before(payer, balance, nothingWasDeducted);
    balance.Deduct(cost);
    before.Check();
}

AnyCode PayFor(IGameState& payer, const Amount& cost, const AnyPaidCodes& codes, CodedStep change) {
    // A free change must bypass Pay, which would mark the payer because nothing was deducted.
    if (cost.IsZero()) return change();
    if (payer.GetAmounts().IsShortOf(cost)) return codes.notPaid;
    auto result = codes.failed;
    auto payAndChange = [&] {
        Pay(payer, cost);
        result = change();
        return codes.IsOk(result);
    };
    // Adds the cost back instead of restoring a copy, which keeps other balance changes made
    // meanwhile.
    UndoOnFailure(payAndChange, [&] { payer.GetAmounts().Add(cost); });
    return result;
}

static AnyCode CreditIf(FunctionRef<bool(AnyCode)> isOk, IGameState& receiver, const Amount& refund, CodedStep change) {
    if (refund.IsZero()) return change();
    std::optional<AnyCode> result;
    auto creditAndChange = [&] {
        receiver.GetAmounts().Add(refund);
        result = change();
        return isOk(*result);
    };
    UndoOnFailure(creditAndChange, [&] { receiver.GetAmounts().Deduct(refund); });
    return *result;
}

AnyCode CreditFor(IGameState& receiver, const Amount& refund, AnyCode ok, CodedStep change) {
    return CreditIf([&](AnyCode result) { return result == ok; }, receiver, refund, change);
}

AnyCode SettleFor(IGameState& owner, const Amount& cost, const Amount& refund, const AnyPaidCodes& codes, CodedStep change) {
    auto isOk = [&](AnyCode result) { return codes.IsOk(result); };
    // With 10 held, a cost of 12 and a refund of 5 are refused, although the difference is only 7.
    return PayFor(owner, cost, codes, [&] { return CreditIf(isOk, owner, refund, change); });
}

AnyCode CheckPaid(const PaidRecord& record, const AnyPaidCodes& codes, FunctionRef<Amount()> cost, CodedStep check) {
    auto result = codes.failed;
    ReportErrors(record.context, record.type, [&] { result = record.owner->GetAmounts().IsShortOf(cost()) ? codes.notPaid : check(); });
    return result;
}

AnyCode RunPaid(const PaidRecord& record, const AnyPaidCodes& codes, FunctionRef<Amount()> cost, CodedStep check, CodedStep change) {
    Amount price;
    auto rememberPrice = [&] {
        price = cost();
        return price;
    };
    // Paying runs inside CheckPaid's guard, so an exception from the change is reported and
    // becomes the failed code.
    return CheckPaid(record, codes, rememberPrice, [&] {
        auto allowed = check();
        return codes.IsOk(allowed) ? PayFor(*record.owner, price, codes, change) : allowed;
    });
}

}
