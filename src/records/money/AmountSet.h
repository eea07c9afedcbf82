#pragma once
#include "api/ICodeTarget.h"
#include "records/money/AmountSlots.h"

namespace game {

/// Remembers the balance before a payment, and marks the owner if the payment deducted nothing or involved a negative balance.
/// Keeps references to the owner and the balance.
template <class Balance> class BalanceCheck {
public:
    BalanceCheck(ICodeTarget& owner, const Balance& balance, std::uint8_t code)
        : owner_(owner), balance_(balance), before_(balance), code_(code) {}
    /// Call after paying. Returns true if the owner was marked with the code.
    bool Check() const {
        if (!HoldsAtLeast(balance_, before_) && !HasNegative(balance_) && !HasNegative(before_)) return false;
        owner_.SetMark(code_);
        return true;
    }

private:
    ICodeTarget& owner_;
    const Balance& balance_;
    const Balance before_;
    std::uint8_t code_;
};

/// Checks a payment in several kinds of money. It holds no amounts of its own.
using AmountSet = BalanceCheck<AmountSlots>;
/// Checks a payment in one kind.
using SingleAmountSet = BalanceCheck<Amount>;

/// An empty kind counts as zero.
bool HoldsAtLeast(const AmountSlots& balance, const AmountSlots& before);
bool HasNegative(const AmountSlots& balance);
/// Returns false if the kinds differ.
inline bool HoldsAtLeast(const Amount& balance, const Amount& before) {
    return balance.SameKind(before) && balance.Value() >= before.Value();
}
inline bool HasNegative(const Amount& balance) { return balance.IsNegative(); }

}
