#pragma once
#include "records/money/AmountRange.h"
#include "records/money/AmountSlots.h"
#include <span>

namespace game {

/// Summed modifiers add up their shares, compound ones multiply what each leaves.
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

/// All modifiers that hold now, kept as exact fractions: only what is finally paid is rounded.
class AmountModifiers {
public:
    /// False, and nothing changed, for a base that is not positive and for a compound modifier that leaves nothing: those could not be taken back.
    /// The first summed modifier of a kind sets the base; others of another base don't count for it.
    bool Add(const AmountModifier& modifier);
    /// Takes back one that was added.
    void Remove(const AmountModifier& modifier);

    Amount Apply(const Amount& amount, RoundingMode rounding) const;
    /// Every kind that is held, each brought into the ranges for it. Starts from zero Unit.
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
