/*
 * Chooses the starting values of a new filter from its tank, and brings filters from older file
 * versions to today's form.
 */
#include "modules/filters/WaterFilterModule.h"
#include "modules/filters/FilterRenames.h"

namespace game {

WaterFilterValues WaterFilterData::InitialValues(const VesselShape& tank) const {
    const auto size = ClassifySize(tank);
    return {.sizeClass = size, .level = FactsOf(kind).DefaultLevel(size), .subLevels = FactsOf(kind).DefaultSubLevels(size)};
}

void WaterFilterModule::Upgrade(WaterFilterSnapshot& filter) {
    if (!SizedModels.Contains(filter.version)) return;
    // The size must come first, because RenameKind replaces the key that it is read from.
    filter.sizeClass = WaterFilterRenames::SizeClassOf(filter.source, filter.sizeClass);
    filter.source = WaterFilterRenames::RenameKind(filter.source);
}

}
