#pragma once
#include "records/RecordCodes.h"
#include "records/money/Payment.h"

namespace game {

/// One side of an exchange: what is bought and its price, or what is given up and its refund.
struct Traded {
    const Shared& item;
    Amount amount;
};

/// Exchanges something in a record at its owner's expense, then notifies the tally; an exception from the tally is only reported.
/// An exception from `change` restores the balance and is passed on.
RecordChangeCode SettleExchange(const PaidRecord& record, const Traded& bought, const Traded& sold, FunctionRef<void()> change);

}
