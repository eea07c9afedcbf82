/*
 * Adds or subtracts room site by site, and rebuilds a tank's totals from its sources.
 */
#include "water/inputs/AlgaeRoom.h"
#include <cmath>

namespace game {

void AlgaeRoom::Combine(const Amounts& other, double sign) {
    for (std::size_t site = 0; site < amounts_.size(); ++site) {
        auto change = other[site].value_or(0);
        // A site reduced to 0 stays present, so Has still returns true.
        if (change != 0 && std::isfinite(change)) amounts_[site] = amounts_[site].value_or(0) + sign * change;
    }
}

void TotalAlgaeRoom::Sum() {
    total_.fill(1);
    for (auto& source : sources_)
        for (auto& site : AlgaeSites) total_[std::size_t(site.site)] += source.Get(site.site);
}

}
