/*
 * Adds up what several media do for one function. SumRates scales each rate by health, while
 * WeightedShare finds health already in the share's activity. Both need media without null
 * elements, as WhereHasKind returns them.
 */
#include "modules/filters/FilterEffects.h"

namespace game::FilterEffects {

std::vector<Ref<FilterMedium>> WhereHasKind(Media media, ItemFunction function) {
    std::vector<Ref<FilterMedium>> found;
    for (auto& medium : media)
        if (medium && medium->Facts().effects.Has(function)) found.push_back(medium);
    return found;
}

double SumRates(Media media, ItemFunction function, const VesselShape& tank, const BigInteger& now) {
    double total = 0;
    for (auto& medium : media)
        if (medium->Facts().effects.Has(function)) total += medium->Rate(tank, function) * medium->Health(now);
    return total;
}

WaterFilterShare WeightedShare(Media media, ItemFunction function, const BigInteger& now) {
    double surface = 0, activeSurface = 0;
    for (auto& medium : media) {
        if (!medium->Facts().effects.Has(function)) continue;
        const auto share = medium->Share(now, function);
        surface += share.surface;
        activeSurface += share.surface * share.activity;
    }
    // Surfaces of 100 and 300 with activities 0.5 and 0.9 give 320 / 400 = 0.8. Without any
    // surface the activity is 0.
    return {.surface = surface, .activity = surface > 0 ? activeSurface / surface : 0};
}

}
