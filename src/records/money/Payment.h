#pragma once
#include "api/IGameState.h"
#include "base/FunctionRef.h"
#include "records/money/AmountSlots.h"
#include "records/money/AnyCode.h"
#include <typeinfo>

namespace game {

/// A check or a change that returns one of its module's codes.
using CodedStep = FunctionRef<AnyCode()>;

/// Deducts the cost from the payer's balance. Marks the game if the payment deducted nothing.
void Pay(IGameState& payer, const Amount& cost);

/// Pays the cost and runs the change. Refunds the cost if the change is refused or throws. Every purchase goes through here.
AnyCode PayFor(IGameState& payer, const Amount& cost, const AnyPaidCodes& codes, CodedStep change);

/// Credits the refund and runs the change. Takes the refund back if the change throws or returns another code than `ok`.
AnyCode CreditFor(IGameState& receiver, const Amount& refund, AnyCode ok, CodedStep change);

/// Pays for an exchange. The owner must afford the whole cost before the refund is credited.
AnyCode SettleFor(IGameState& owner, const Amount& cost, const Amount& refund, const AnyPaidCodes& codes, CodedStep change);

/// The record that a paid change applies to: its owner pays, and errors are reported under its type.
struct PaidRecord {
    template <class R> PaidRecord(const R& record) : context(record.Context()), type(typeid(record)), owner(record.Owner()) {}

    ServiceContainer& context;
    const std::type_info& type;
    Ref<IGameState> owner;
};

/// Returns `notPaid` if the owner can't afford the cost, otherwise the result of `check`. An exception is reported and returns `failed`.
AnyCode CheckPaid(const PaidRecord& record, const AnyPaidCodes& codes, FunctionRef<Amount()> cost, CodedStep check);

/// Checks as CheckPaid does, then pays and runs the change as PayFor does.
AnyCode RunPaid(const PaidRecord& record, const AnyPaidCodes& codes, FunctionRef<Amount()> cost, CodedStep check, CodedStep change);

}
