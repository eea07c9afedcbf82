#pragma once
#include "api/kinds/SourceGroup.h"
#include <algorithm>
#include <array>

namespace game {

/// The items that release tannin into the water.
struct TanninSources {
    /// Amounts by source group: decoration, wall background, dressing, ground.
    std::array<double, 4> amounts{};

    /// The weight of each source group, in the same order.
    static constexpr std::array<double, 4> Weights{1, 20, 1, 1};

    double Total() const {
        double total = 0;
        for (auto group : {SourceGroup::Decoration, SourceGroup::Ground, SourceGroup::WallBackground, SourceGroup::Dressing})
            total += Weighted(group);
        return total;
    }
    double ShareOf(SourceGroup source) const {
        auto total = Total();
        return total != 0 ? Weighted(source) / total : 0;
    }
    /// Returns the total tannin, limited to what this volume can hold.
    double Load(float litres) const { return std::min(double(litres * 1000 / 10), Total()); }
    /// Returns the tannin level that the load produces, from 0 to 1 (saturated).
    double Level(float litres) const { return litres > 0 ? Load(litres) / (litres * 1000 / 10) : 0; }

private:
    double Weighted(SourceGroup source) const { return amounts.at(std::size_t(source)) * Weights.at(std::size_t(source)); }
};

}
