#pragma once
#include "api/kinds/SourceGroup.h"
#include <algorithm>
#include <array>

namespace game {

/// Where tannin seeps into the water.
struct TanninSources {
    /// Amounts by source group: decoration, wall background, dressing, ground.
    std::array<double, 4> amounts{};

    /// How strongly each of them counts.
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
    /// The tannin that so much water takes up.
    double Load(float litres) const { return std::min(double(litres * 1000 / 10), Total()); }
    /// The tannin of water that has taken up its load: 1 is all that water can hold.
    double Level(float litres) const { return litres > 0 ? Load(litres) / (litres * 1000 / 10) : 0; }

private:
    double Weighted(SourceGroup source) const { return amounts.at(std::size_t(source)) * Weights.at(std::size_t(source)); }
};

}
