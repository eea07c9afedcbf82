#pragma once
#include "api/IGameState.h"
#include "records/AmountSlots.h"
#include "records/PaidCodes.h"

namespace game {

/// Does something ahead of a change, and undoes it when the change is refused or fails. A change without an answer succeeds.
/// What is done ahead may fail too, but only after it took effect, as telling those who watch does.
template <class Codes, class Ahead, class Undo, class Change>
auto Provisionally(const Codes& codes, Ahead&& ahead, Undo&& undo, Change&& change) {
    auto answer = codes.ok;
    try {
        ahead();
        if constexpr (std::is_void_v<std::invoke_result_t<Change>>) change();
        else answer = change();
    } catch (...) {
        undo();
        throw;
    }
    if (!codes.IsOk(answer)) undo();
    return answer;
}

/// Takes the cost from what the payer holds. A payment that takes nothing leaves a mark on the game.
void Pay(IGameState& payer, const Amount& cost);

/// The one way in which anything is bought: the cost is paid, the change is made, and a change that is refused or fails gives the cost back.
template <class Code, class Change> Code PayFor(IGameState& payer, const Amount& cost, const PaidCodes<Code>& codes, Change&& change) {
    if (cost.IsZero()) return change();
    if (payer.GetAmounts().IsShortOf(cost)) return codes.notPaid;
    return Provisionally(
        codes, [&] { Pay(payer, cost); }, [&] { payer.GetAmounts().Add(cost); }, change);
}

/// The other way round: what is given up is paid out first, and taken back when it stays after all.
template <class Codes, class Change> auto CreditFor(IGameState& receiver, const Amount& refund, const Codes& codes, Change&& change) {
    if (refund.IsZero()) return change();
    return Provisionally(
        codes, [&] { receiver.GetAmounts().Add(refund); }, [&] { receiver.GetAmounts().Deduct(refund); }, change);
}

/// An exchange: the new thing is paid in full before anything comes back for the old one.
template <class Code, class Change>
Code SettleFor(IGameState& owner, const Amount& cost, const Amount& refund, const PaidCodes<Code>& codes, Change&& change) {
    return PayFor(owner, cost, codes, [&] { return CreditFor(owner, refund, codes, change); });
}

}
