#include "content/tanks/BuiltInKindSets.h"

namespace game::BuiltInKindSets {

namespace {

using enum ItemKind;
using Kinds = std::vector<ItemKind>;

Ref<KindSet> AllChosen(KindGroup group, const Kinds& kinds) { return New<KindSet>(group, kinds, kinds); }

Kinds FreshFamilies() { return {Tetra, Barb, Rasbora, Livebearer, Cichlid, Gourami, Catfish, Loach, Rainbowfish, Carp}; }

/// None of these is chosen at first: the built-in species pass as walkers and swimmers too.
Ref<KindSet> OtherCreatures() { return New<KindSet>(KindGroup::OtherCreatures, Kinds{Walker, SwimmingSpecies, BredFish, Crossbreed}); }

std::vector<Ref<KindSet>> CreatureSets(WaterType water) {
    const bool isFresh = water == WaterType::Fresh;
    auto offered = isFresh ? FreshFamilies() : Kinds{Damselfish, Tang, Wrasse, Goby};
    offered.push_back(OtherFish);
    return {New<KindSet>(KindGroup::Fish, offered, isFresh ? FreshFamilies() : Kinds()), OtherCreatures()};
}

std::vector<Ref<KindSet>> DecorationSets() {
    return {AllChosen(KindGroup::Hardscape, {Stone, Wood, Ornament}), New<KindSet>(KindGroup::Living, Kinds{Plant, Coral}),
            AllChosen(KindGroup::OtherDecorations, {Bubbler, OtherDecoration})};
}

}

std::vector<Ref<KindSet>> ForTank(FilteredList list, WaterType water) {
    switch (list) {
        case FilteredList::SpeciesCatalogue:
        case FilteredList::TankFish:
        case FilteredList::StoredFish: return CreatureSets(water);
        case FilteredList::DecorationCatalogue:
        case FilteredList::TankPlants:
        case FilteredList::TankCorals:
        case FilteredList::StoredDecorations: return DecorationSets();
        default: return {};
    }
}

std::vector<Ref<KindSet>> WithoutTank(GameListKind list) {
    const Kinds waters{FreshWater, SaltWater};
    if (list == GameListKind::ParentSpecies)
        return {AllChosen(KindGroup::PrimaryWaterType, waters), AllChosen(KindGroup::Fish, FreshFamilies()), OtherCreatures()};
    if (list == GameListKind::Rooms || list > GameListKind::DiveSites) return {};
    return {AllChosen(KindGroup::WaterType, waters)};
}

}
