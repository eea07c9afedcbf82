#pragma once
#include "water/WaterBody.h"

namespace game {

/// The preferred and the tolerated range of a parameter.
struct ParameterRanges {
    DoubleRange preferred, tolerated;
};

/// Returns the ranges of a preset. `Inhabitants` falls back to `AnyWater` if the inhabitants have no requirement.
ParameterRanges RangesOf(const WaterBody& water, ParameterKind kind, WaterPreset preset);
/// Returns the preset's fixed target if it has one, otherwise the midpoint of the preferred range.
double TargetValue(const WaterBody& water, ParameterKind kind, WaterPreset preset);
/// Returns whether the salinity is low enough to count as fresh water.
bool IsFresh(const WaterBody& water);

/// How a gauge shows a parameter.
struct ParameterDisplayInfo {
    std::optional<DoubleRange> zone;   ///< marked as good
    double span = 0;                   ///< the length of the scale
    int decimals = 0;
};
ParameterDisplayInfo DisplayInfoOf(const WaterBody& water, ParameterKind kind);

}
