#pragma once
#include <cmath>

namespace game {

/// Returns the relative growth per second of a population that multiplies by `factor` in `hours`.
inline double GrowthPerSecond(double factor, double hours) {
    auto perSecond = std::pow(factor, 1 / (hours * 3600));
    return (perSecond - 1) * perSecond;
}

}
