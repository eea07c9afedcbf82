#pragma once
#include "modules/filters/FilterMedium.h"

/// Combines the effects of several media. The caller leaves out the media of filters that are switched off.
namespace game::FilterEffects {

using Media = std::span<const Ref<FilterMedium>>;

/// Returns the media that have the function, in their order. Null elements are skipped.
std::vector<Ref<FilterMedium>> WhereHasKind(Media media, ItemFunction function);
/// Returns the change per day of the media that have the function, at their present health: one element of `WaterInputs::filtration`.
double SumRates(Media media, ItemFunction function, const VesselShape& tank, const BigInteger& now);
/// Returns the total surface of the media that have the function, and their mean activity, weighted by surface.
WaterFilterShare WeightedShare(Media media, ItemFunction function, const BigInteger& now);

}
