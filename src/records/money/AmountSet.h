#pragma once
#include "api/ICodeTarget.h"
#include "records/money/AmountSlots.h"

namespace game {

/// Remembers what was held before a payment: one that took nothing, or went through debts, leaves a mark on the owner.
/// Keeps references to both the owner and the holding.
template <class Held> class HeldBefore {
public:
    HeldBefore(ICodeTarget& owner, const Held& held, std::uint8_t code) : owner_(owner), held_(held), before_(held), code_(code) {}
    /// To be asked after paying. True when the owner was marked with the code.
    bool Check() const {
        if (!HoldsAtLeast(held_, before_) && !HasNegative(held_) && !HasNegative(before_)) return false;
        owner_.SetMark(code_);
        return true;
    }

private:
    ICodeTarget& owner_;
    const Held& held_;
    const Held before_;
    std::uint8_t code_;
};

using AmountSet = HeldBefore<AmountSlots>;
using SingleAmountSet = HeldBefore<Amount>;

/// An empty kind counts as zero.
bool HoldsAtLeast(const AmountSlots& held, const AmountSlots& before);
bool HasNegative(const AmountSlots& held);
/// Another kind is never enough.
inline bool HoldsAtLeast(const Amount& held, const Amount& before) { return held.SameKind(before) && held.Value() >= before.Value(); }
inline bool HasNegative(const Amount& held) { return held.IsNegative(); }

}
