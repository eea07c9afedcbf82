#pragma once
#include "water/WaterBody.h"

namespace game {

/// What corals and coralline algae take out of the water to build their skeletons, in the parameters' units.
struct MineralUptake {
    double carbonate = 0;   ///< carbonate hardness
    double calcium = 0;
    double magnesium = 0;

    /// Of so much living surface. `magnesiumShare` is the magnesium for each carbonate in what they build, by weight.
    static MineralUptake Of(double surface, double magnesiumShare, const WaterCoefficients& rates);
};

/// How well minerals and pH let skeletons grow: 1 from the upper ends of what is good in salt water on.
double MineralSufficiency(const WaterBody& water);

}
