#pragma once
#include "base/Ranges.h"

namespace game {

/// The sizes that a fish or decoration may have, depending on the volume of its tank.
struct SizeRule {
    FloatRange range;            ///< a range without a span means that the size can't be changed
    float initial = 0;           ///< the size of a new record
    float referenceLitres = 0;   ///< the volume for which both are given; they scale in proportion to it. 0: the same in every tank
    float wideSpan = 1.5f;       ///< see Precision

    FloatRange RangeFor(float litres) const;
    float InitialFor(float litres) const;
    /// Maps a size within `from`, such as another species' range, to the same relative position in this rule's range.
    /// Returns the minimum if `from` has no span.
    float Remap(const FloatRange& from, float size, float litres) const;
    /// Returns the number of decimals that sizes are shown with: 2 if the range is wider than `wideSpan`, otherwise 1.
    int Precision(float litres) const;
    /// Truncates a size to the tenths in which players enter it.
    static float Snap(float size);
};

}
