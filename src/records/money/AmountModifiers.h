#pragma once
#include "records/money/AmountRange.h"
#include "records/money/AmountSlots.h"
#include <span>

namespace game {

/// Summed modifiers add up their shares; compound ones multiply their factors.
enum class ModifierMode : std::uint8_t { Compound, Summed };
enum class ModifierDirection : std::uint8_t { Lowers, Raises };

/// Makes amounts smaller or larger by a share: a discount, a bonus.
struct AmountModifier {
    AmountKind kinds = AmountKind::Unit;   ///< Unit means all of them
    ModifierDirection direction = ModifierDirection::Lowers;
    BigInteger amount;
    BigInteger base = 100;   ///< the share is amount / base
    ModifierMode mode = ModifierMode::Summed;
};

/// The active modifiers, kept as exact fractions so that only the final amount is rounded.
class AmountModifiers {
public:
    /// Returns false, and changes nothing, for a base that is not positive or a compound factor of zero: neither could be removed again.
    /// The first summed modifier of a kind sets the base; those with another base are ignored for that kind.
    bool Add(const AmountModifier& modifier);
    /// Removes a modifier that was added.
    void Remove(const AmountModifier& modifier);

    Amount Apply(const Amount& amount, RoundingMode rounding) const;
    /// Modifies every kind that is set and clamps it to its ranges. The result always has a Unit slot.
    AmountSlots ApplyAll(const AmountSlots& amounts, RoundingMode rounding, std::span<const AmountRange> ranges = {}) const;

private:
    struct Factor {
        BigInteger numerator = 1, base = 1;
        std::int32_t modifiers = 0;
    };
    const Factor& FactorFor(ModifierMode mode, AmountKind kind) const { return factors_[std::size_t(mode)][std::size_t(kind)]; }
    Factor& FactorFor(ModifierMode mode, AmountKind kind) { return factors_[std::size_t(mode)][std::size_t(kind)]; }

    std::array<std::array<Factor, AmountKinds::All.size()>, 2> factors_;
};

}
