#pragma once
#include "base/Ranges.h"
#include "core/texts/IText.h"
#include "text/measures/QuantityKind.h"

namespace game {

/// How a gauge paints its bands. The numbers are fixed.
enum class BandStyle : std::int32_t { Ranges = 1, Size };

/// What a gauge shows of a measurement. Every value is read from the tank when it is asked for.
class IQuantitySource : public virtual Shared {
public:
    virtual float GetValue(QuantityKind kind) const = 0;
    /// The ends of the scale.
    virtual FloatRange GetLimits(QuantityKind kind) const = 0;
    /// The band in which the value is good, and the wider one in which it is tolerated. Either may be None.
    virtual FloatRange GetInnerRange(QuantityKind kind) const = 0;
    virtual FloatRange GetOuterRange(QuantityKind kind) const = 0;
    /// Returns the outer band, widened on each side by `factor` times its margin around the inner band, within the limits.
    virtual FloatRange GetDisplayRange(QuantityKind kind, float factor) const = 0;
    virtual BandStyle GetBandStyle(QuantityKind kind) const = 0;

    /// Returns the number alone. `isConverted` and `precision` are those of a ValueStyle.
    virtual Text Format(QuantityKind kind, float value, bool isConverted, int precision) const = 0;
    virtual Text GetUnitText(QuantityKind kind) const = 0;
    /// Returns several lines: the value, both bands, and what else the source knows.
    virtual Text GetTooltip(QuantityKind kind) const = 0;
};

}
