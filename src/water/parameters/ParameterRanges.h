#pragma once
#include "water/WaterBody.h"

namespace game {

/// Where a parameter is good, and where it can be borne.
struct ParameterRanges {
    DoubleRange preferred, tolerated;
};

/// The ranges of a preset in this water. Where the inhabitants have none of their own, those for any water hold.
ParameterRanges RangesOf(const WaterBody& water, ParameterKind kind, WaterPreset preset);
/// The value to aim at: the middle of the preferred range, or what is usual in such water.
double TargetValue(const WaterBody& water, ParameterKind kind, WaterPreset preset);
/// Whether the water counts as fresh by its salt.
bool IsFresh(const WaterBody& water);

/// How a gauge shows a parameter.
struct ParameterDisplayInfo {
    std::optional<DoubleRange> zone;   ///< marked as good
    double span = 0;                   ///< how far the scale reaches
    int decimals = 0;
};
ParameterDisplayInfo DisplayInfoOf(const WaterBody& water, ParameterKind kind);

}
