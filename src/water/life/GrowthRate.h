#pragma once
#include <cmath>

namespace game {

/// By what share a population grows in a second, if all is well and it becomes `factor` times as large in so many hours.
inline double GrowthPerSecond(double factor, double hours) {
    auto perSecond = std::pow(factor, 1 / (hours * 3600));
    return (perSecond - 1) * perSecond;
}

}
