/*
 * Passes on the fish and decoration limits at each call, but keeps the tank and species limits
 * once computed.
 */
#include "records/ReadLimits.h"
#include "api/IGameApi.h"
#include <algorithm>

namespace game {

std::int32_t ReadLimits::MaxFish() const { return context_.Resolve<IGameApi>().GetFishLimit(); }
std::int32_t ReadLimits::MaxDecorations() const { return context_.Resolve<IGameApi>().GetDecorationLimit(); }

std::int32_t ReadLimits::MaxTanks() const {
    if (!maxTanks_) {
        std::int32_t largest = 0;
        // One limit has to cover every kind of game, so limits of 4, 10 and 6 give 10.
        for (auto kind : AllGameKinds) largest = std::max(largest, context_.Resolve<IGameApi>().GetTankLimit(kind));
        maxTanks_ = largest;
    }
    return *maxTanks_;
}

std::int32_t ReadLimits::MaxBredSpecies() const {
    // Every fish of every tank may be of a species of its own.
    constexpr std::int32_t speciesWithoutFish = 100;
    // With 10 tanks of 50 fish this gives 100 + 500 = 600, which stays even if the fish limit
    // changes later.
    if (!maxBredSpecies_) maxBredSpecies_ = speciesWithoutFish + MaxTanks() * MaxFish();
    return *maxBredSpecies_;
}

}
