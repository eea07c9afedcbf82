/*
 * Builds the groups of kinds offered by a tank's list filters and keeps them per list. GetKindSets
 * looks in kindSets_ first; on a miss it puts the groups that depend on simulated water before the
 * common ones and stores the result. The groups are shared objects, so a caller who asks again for
 * a list gets the same ones.
 */
#include "tank/TankListSettings.h"
#include "tank/ITank.h"

namespace game {
namespace {

using KindSets = TankListSettings::KindSets;

// The kinds are passed twice, as offered and as chosen, so that a new filter starts with nothing
// switched off.
Ref<KindSet> AllChosen(KindGroup group, const std::vector<ItemKind>& kinds) { return New<KindSet>(group, kinds, kinds); }

/// Offers both types of water, and chooses the tank's.
Ref<KindSet> WaterChoice(const ITank& tank) {
    using enum ItemKind;
    // Any type other than Fresh counts as salt. While the water is simulated, GetWaterType goes by
    // its salinity, so the choice can differ from the stored type.
    const auto own = tank.GetWaterType() == WaterType::Fresh ? FreshWater : SaltWater;
    return New<KindSet>(KindGroup::PrimaryWaterType, std::vector{SaltWater, FreshWater}, std::vector{own});
}

/// Returns the groups that stand first in a filter while the tank's water is simulated.
KindSets SimulationSets(const ITank& tank, FilteredList list) {
    using enum FilteredList;
    using enum ItemKind;
    if (list == SpeciesCatalogue || list == DecorationCatalogue)
        return {WaterChoice(tank), AllChosen(KindGroup::Suitability, {NeedsUnmet, NeedsMet})};
    if (list == TankFish || list == TankPlants || list == TankCorals) return {AllChosen(KindGroup::Wellbeing, {Stressed, AtEase})};
    // The order of FilteredList matters: an entry inserted between these two gets the water choice
    // as well.
    if (list >= WallBackgrounds && list <= DecorationCoatings) return {WaterChoice(tank)};
    return {};
}

/// Returns the groups that a filter has in every kind of game.
KindSets CommonSets(const ITank& tank, FilteredList list) {
    using enum ItemKind;
    switch (list) {
        case FilteredList::SpeciesCatalogue:
        case FilteredList::DecorationCatalogue:
        case FilteredList::TankFish:
        case FilteredList::TankPlants:
        case FilteredList::TankCorals:
        case FilteredList::StoredFish:
        case FilteredList::StoredDecorations: return tank.GetService().KindSetsFor(list);
        case FilteredList::FilterCatalogue:
            return {AllChosen(KindGroup::FilterType, {SpongeFilter, CanisterFilter, PowerFilter, ProteinSkimmer})};
        case FilteredList::DeviceCatalogue:
            return {AllChosen(KindGroup::DeviceType,
                              {TemperatureDevice, GasDevice, ItemKind::WaterChanger, ItemKind::DosingUnit, ItemKind::Supply})};
        case FilteredList::FilterMedia:
            return {AllChosen(KindGroup::Filtration, {MechanicalMedium, BiologicalMedium, ChemicalMedium}),
                    AllChosen(KindGroup::Removes, {RemovesWaste, RemovesAmmonia, RemovesNitrite, RemovesNitrate, RemovesChlorine,
                                                   RemovesChloramine, RemovesTannin})};
        case FilteredList::Treatments:
            // The water choice is made here and not in SimulationSets, so this filter has it
            // without simulated water too.
            return {WaterChoice(tank), AllChosen(KindGroup::Changes, {ChangesCarbonateHardness, ChangesPh, ChangesGeneralHardness,
                                                                      ChangesNitrogen, ChangesCalcium, ChangesMagnesium, ChangesSalinity})};
        case FilteredList::WaterRecipes: return {WaterChoice(tank), AllChosen(KindGroup::WaterSource, {PreparedWater, TapWater})};
        case FilteredList::SkimmerMedia: return {AllChosen(KindGroup::Removes, {RemovesCarbonDioxide})};
        case FilteredList::WallBackgrounds:
            return {AllChosen(KindGroup::WallBackgroundType, {PictureBackground, ReliefBackground, ColouredBackground})};
        default:
            // Lists without a case above are split by their number: those up to Rooms get no
            // common group, those after it get both water types.
            if (list <= FilteredList::Rooms) return {};
            return {AllChosen(KindGroup::WaterType, {FreshWater, SaltWater})};
    }
}

}

const KindSets& TankListSettings::GetKindSets(FilteredList list) {
    if (auto found = kindSets_.find(list); found != kindSets_.end()) return found->second;
    auto sets = tank_.IsWaterRunning() ? SimulationSets(tank_, list) : KindSets();
    for (auto& set : CommonSets(tank_, list)) sets.push_back(set);
    // References into a std::map survive later insertions, so the result stays valid while other
    // lists are added.
    return kindSets_.emplace(list, std::move(sets)).first->second;
}

}
