#pragma once
#include "tank/readings/IQuantitySource.h"
#include "ui/kit/GaugeColours.h"

namespace game {

/// What a gauge shows of a measurement.
struct GaugeRanges {
    FloatRange good;        ///< None: no value is good
    FloatRange tolerated;   ///< None: no value is tolerated
    FloatRange outer;       ///< at whose ends a value is as bad as it is shown
    FloatRange scale;       ///< from end to end
    GaugeBackground background = GaugeBackground::Red;

    /// The scale holds both bands and the value, with some room, within the source's limits. Without a source all ranges are zero.
    static GaugeRanges Of(const IQuantitySource* source, QuantityKind kind);

    /// What a gauge is painted from.
    GaugeBands Bands() const { return {good, tolerated, outer, scale}; }
    /// Whether the value lies in neither band.
    bool IsOutside(float value) const { return !good.Contains(value) && !tolerated.Contains(value); }
    /// Where the value is on the scale, from 0 to 1. A scale without length or end has everything at its start.
    float FractionOf(float value) const;
};

}
