/*
 * Matches a catalogue medium against an item kind by comparing the functions in the medium's facts
 * with those listed for that kind.
 */
#include "modules/filters/FilterMediumData.h"

namespace game {

namespace {
struct Listing {
    ItemKind kind;
    ItemFunctionSet functions;   ///< a medium needs one of them
};

// clang-format off
constexpr Listing Listings[]{
    {ItemKind::MechanicalMedium,     ItemFunctions::FiltersMechanically},
    {ItemKind::BiologicalMedium,     ItemFunctions::HousesBacteria},
    {ItemKind::ChemicalMedium,       ItemFunctions::FiltersChemically},
    {ItemKind::RemovesWaste,         ItemFunctions::LowersWaste},
    {ItemKind::RemovesAmmonia,       ItemFunctions::LowersAmmonia},
    {ItemKind::RemovesNitrite,       ItemFunctions::LowersNitrite},
    {ItemKind::RemovesNitrate,       ItemFunctions::LowersNitrate},
    {ItemKind::RemovesChlorine,      ItemFunctions::LowersChlorine},
    {ItemKind::RemovesChloramine,    ItemFunctions::LowersChloramine},
    {ItemKind::RemovesTannin,        ItemFunctions::LowersTannin},
    {ItemKind::RemovesCarbonDioxide, ItemFunctions::LowersCarbonDioxide},
};
// clang-format on
}

bool FilterMediumData::Test(ItemKind listed) const {
    // The first row with this kind decides, so a second row for the same kind would never be
    // reached.
    for (auto& listing : Listings)
        if (listing.kind == listed) return listing.functions.HasAny(FactsOf(kind).effects.Functions());
    // Kinds without a row, such as SaltWater, fail whatever the medium does.
    return false;
}

}
