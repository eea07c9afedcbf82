/*
 * Converts amounts between kinds of money and compares them by kind before value.
 */
#include "records/money/Amount.h"

namespace game {

Amount Amount::ConvertTo(AmountKind kind, RoundingMode mode) const {
    if (kind == kind_) return *this;
    // Multiplies before dividing, so only the final quotient is rounded: from scale 1 to scale 10,
    // 25 becomes 25 / 10, and the mode decides between 2 and 3.
    return {kind, DivideRounded(value_ * AmountKinds::Scale(kind_), AmountKinds::Scale(kind), mode)};
}

AmountComparison Amount::CompareTo(const Amount& other) const {
    using enum AmountComparison;
    if (SameKind(other)) return value_ == other.value_ ? Equal : value_ > other.value_ ? Greater : Smaller;
    if (!AmountKinds::IsKnown(kind_) || !AmountKinds::IsKnown(other.kind_)) return Incomparable;
    return kind_ < other.kind_ ? KindBefore : KindAfter;
}

}
