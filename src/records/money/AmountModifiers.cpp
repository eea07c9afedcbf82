/*
 * Keeps one running fraction for each mode and kind of money instead of a list of modifiers, so
 * applying them takes a single rounded division. Compound modifiers multiply the fraction, while
 * summed ones add their difference from the base to its numerator. Remove reverses that
 * arithmetic, so it must be given the same values that were added before.
 */
#include "records/money/AmountModifiers.h"

namespace game {

/// Returns the numerator of the modifier's factor; the denominator is its base.
static BigInteger Numerator(const AmountModifier& modifier) {
    return modifier.direction == ModifierDirection::Lowers ? modifier.base - modifier.amount : modifier.base + modifier.amount;
}
static bool IsAllowed(const AmountModifier& modifier) {
    // A compound numerator of zero, such as 100 lowered by 100, would wipe out the product and
    // make Remove divide by zero. Summed modifiers may reach zero because they are removed by
    // subtraction.
    return modifier.base.Sign() > 0 && (modifier.mode == ModifierMode::Summed || !Numerator(modifier).IsZero());
}

bool AmountModifiers::Add(const AmountModifier& modifier) {
    if (!IsAllowed(modifier)) return false;
    auto numerator = Numerator(modifier);
    for (auto kind : AmountKinds::ListOf(modifier.kinds)) {
        auto& factor = FactorFor(modifier.mode, kind);
        if (modifier.mode == ModifierMode::Compound) {
            factor.numerator *= numerator;
            factor.base *= modifier.base;
        } else if (factor.modifiers == 0) {
            factor = {numerator, modifier.base};
        } else if (factor.base == modifier.base) {
            // With base 100, raising by 20 and then lowering by 5 gives 120 + (95 - 100) = 115, so
            // 115 / 100.
            factor.numerator += numerator - modifier.base;
        } else {
            continue;
        }
        ++factor.modifiers;
    }
    return true;
}

void AmountModifiers::Remove(const AmountModifier& modifier) {
    if (!IsAllowed(modifier)) return;
    auto numerator = Numerator(modifier);
    for (auto kind : AmountKinds::ListOf(modifier.kinds)) {
        auto& factor = FactorFor(modifier.mode, kind);
        auto isCounted = factor.modifiers > 0 && (modifier.mode == ModifierMode::Compound || factor.base == modifier.base);
        if (!isCounted) continue;
        if (--factor.modifiers == 0) {
            // Clearing the factor also drops its base, so the next summed modifier can bring
            // another one.
            factor = {};
        } else if (modifier.mode == ModifierMode::Compound) {
            // The fraction is never reduced, so dividing out an added modifier leaves no
            // remainder: 120 * 90 = 10800, and 10800 / 90 = 120.
            factor.numerator = factor.numerator / numerator;
            factor.base = factor.base / modifier.base;
        } else {
            factor.numerator -= numerator - modifier.base;
        }
    }
}

Amount AmountModifiers::Apply(const Amount& amount, RoundingMode rounding) const {
    if (!AmountKinds::IsKnown(amount.Kind())) return amount;
    auto &summed = FactorFor(ModifierMode::Summed, amount.Kind()), &compound = FactorFor(ModifierMode::Compound, amount.Kind());
    if (summed.modifiers == 0 && compound.modifiers == 0) return amount;
    return {amount.Kind(), DivideRounded(amount.Value() * summed.numerator * compound.numerator, summed.base * compound.base, rounding)};
}

AmountSlots AmountModifiers::ApplyAll(const AmountSlots& amounts, RoundingMode rounding, std::span<const AmountRange> ranges) const {
    AmountSlots result(Amount::Zero);
    for (auto kind : AmountKinds::All) {
        if (!amounts.Has(kind)) continue;
        auto modified = Apply({kind, *amounts.Get(kind)}, rounding);
        // Clamps the rounded amount in the order given, so a later range can override an earlier
        // one.
        for (auto& range : ranges) modified = range.Clamp(modified);
        result.Set(modified);
    }
    return result;
}

}
