#pragma once
#include "base/Ranges.h"
#include <algorithm>
#include <limits>

namespace game {

/// The overlap of several inhabitants' requirements for one parameter.
class CommonRanges {
public:
    void Narrow(const DoubleRange& preferred, const DoubleRange& tolerated) {
        isEmpty_ = false;
        preferred_.Narrow(preferred);
        tolerated_.Narrow(tolerated);
    }

    /// Returns true if there are no requirements.
    bool IsEmpty() const { return isEmpty_; }
    /// Returns None if the preferred ranges don't overlap.
    DoubleRange Preferred() const { return preferred_.RangeOr(DoubleRange::None); }
    /// Returns the preferred range if the tolerated ones don't overlap.
    DoubleRange Tolerated() const { return tolerated_.RangeOr(Preferred()); }

private:
    struct Bounds {
        double low = 0, high = std::numeric_limits<double>::max();

        void Narrow(const DoubleRange& range) {
            low = std::max(low, range.minimum);
            high = std::min(high, range.maximum);
        }
        DoubleRange RangeOr(const DoubleRange& otherwise) const { return low <= high ? DoubleRange(low, high) : otherwise; }
    };

    Bounds preferred_, tolerated_;
    bool isEmpty_ = true;
};

}
