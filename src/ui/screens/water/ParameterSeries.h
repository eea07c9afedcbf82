#pragma once
#include "tank/readings/PeriodKinds.h"
#include "text/measures/ValueText.h"
#include "water/WaterBody.h"

namespace game {

/// The last thirty days of one value of the water, in the player's units.
struct ParameterSeries {
    struct Sample {
        std::int64_t age = 0;   ///< in seconds
        double value = 0;
    };
    std::vector<Sample> samples;   ///< the oldest first
    double current = 0;
    // What the inhabitants need. Either may be None.
    DoubleRange good = DoubleRange::None;
    DoubleRange tolerated = DoubleRange::None;

    // The scale
    std::optional<DoubleRange> zone;   ///< always on the scale
    double minimumSpan = 0;            ///< the least length of the scale
    double lowest = 0;                 ///< the scale doesn't begin below it, unless a sample lies there

    /// Reads the parameter, which has a quantity.
    static ParameterSeries Of(const WaterBody& water, ParameterKind kind, const ValueText& text);

    /// Returns what a chart of the period connects, from its first second to the present one: the samples within it and the current value,
    /// with their seconds since its start. Values that are no numbers are left out.
    struct Point {
        double seconds = 0;
        double value = 0;
        bool operator==(const Point&) const = default;
    };
    std::vector<Point> PointsOf(PeriodKind period) const;
    /// Returns the ends of a scale that holds the points.
    DoubleRange AxisOf(std::span<const Point> points) const;
};

}
