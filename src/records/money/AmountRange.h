#pragma once
#include "records/money/Amount.h"
#include <optional>

namespace game {

/// Limits for amounts of one kind; either may be missing.
struct AmountRange {
    AmountKind kind = AmountKind::Unit;
    std::optional<BigInteger> minimum, maximum;

    bool operator==(const AmountRange&) const = default;
    bool HasSpan() const { return minimum != maximum; }
    /// Returns false for an amount of another kind.
    bool Contains(const Amount& amount) const { return amount.Kind() == kind && Clamp(amount) == amount; }
    /// Returns an amount of another kind unchanged.
    Amount Clamp(const Amount& amount) const {
        if (amount.Kind() != kind) return amount;
        auto value = amount.Value();
        if (minimum && value < *minimum) value = *minimum;
        if (maximum && value > *maximum) value = *maximum;
        return {kind, std::move(value)};
    }
};

}
