/*
 * Compares balances slot by slot for BalanceCheck, without converting between kinds, so a surplus
 * in one kind can't make up for a drop in another.
 */
#include "records/money/AmountSet.h"
#include <algorithm>

namespace game {

bool HoldsAtLeast(const AmountSlots& balance, const AmountSlots& before) {
    return std::all_of(AmountKinds::All.begin(), AmountKinds::All.end(),
                       [&](auto kind) { return balance.Get(kind).value_or(0) >= before.Get(kind).value_or(0); });
}
bool HasNegative(const AmountSlots& balance) {
    return std::any_of(AmountKinds::All.begin(), AmountKinds::All.end(), [&](auto kind) { return balance.IsNegative(kind); });
}

}
