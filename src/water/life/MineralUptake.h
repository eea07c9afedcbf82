#pragma once
#include "water/WaterBody.h"

namespace game {

/// The minerals that corals and coralline algae take from the water for their skeletons, in the parameters' units.
struct MineralUptake {
    double carbonate = 0;   ///< carbonate hardness
    double calcium = 0;
    double magnesium = 0;

    /// Returns the uptake of a living surface. `magnesiumShare` is the weight of magnesium per weight of carbonate in the skeleton.
    static MineralUptake Of(double surface, double magnesiumShare, const WaterCoefficients& rates);
};

/// Returns how well minerals and pH support calcification, 0 to 1. It is 1 once all reach the top of their preferred salt-water range.
double MineralSufficiency(const WaterBody& water);

}
