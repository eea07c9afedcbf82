/*
 * Works out which item kinds the filters of a list can offer. An `Eligibility` decides which
 * content counts, `GetAvailableItemKinds` gathers the kinds of that content from the registries or
 * the model library, and `GetKindGroups` cuts the fixed groups of `KindsOf` down to them.
 * Creatures yield their kinds directly, while models first pool their group bits, which
 * `ModelKinds` then translates. Nothing is cached here, so each call walks the sources again.
 */
#include "scenes/catalogue/KindGroups.h"
#include "creatures/swimmers/SpeciesRegistry.h"
#include "creatures/walkers/WalkerRegistry.h"
#include "genome/FishDesignRegistry.h"
#include "scenes/catalogue/KindCodes.h"
#include "tank/ITank.h"
#include "world/items/ModelLibrary.h"

namespace game::KindGroups {

namespace {

using enum ItemKind;
using Kinds = std::vector<ItemKind>;

// The order within a group is the order in which its kinds are handed to the `KindSet`. Both water
// groups, WaterType and PrimaryWaterType, end in the default case.
Kinds KindsOf(KindGroup group) {
    switch (group) {
        case KindGroup::Hardscape: return {Stone, Ornament, Wood};
        case KindGroup::Living: return {Plant, Coral};
        case KindGroup::OtherDecorations: return {Bubbler, OtherDecoration};
        case KindGroup::Fish:
            return {Tetra,       Barb, Rasbora,    Livebearer, Cichlid, Gourami, Catfish,   Loach,
                    Rainbowfish, Carp, Damselfish, Tang,       Wrasse,  Goby,    OtherFish, BredFish};
        case KindGroup::OtherCreatures: return {Walker, SwimmingSpecies};
        default: return {SaltWater, FreshWater};
    }
}

Ref<KindSet> AllChosen(KindGroup group, const Kinds& kinds) { return New<KindSet>(group, kinds, kinds); }
// Filters the group's own list instead of copying the set, which keeps the order of `KindsOf` and
// drops available kinds that belong to other groups.
Ref<KindSet> AllAvailable(KindGroup group, const std::set<ItemKind>& available) {
    auto kinds = KindsOf(group);
    std::erase_if(kinds, [&](ItemKind kind) { return !available.contains(kind); });
    return AllChosen(group, kinds);
}

// One shared bit is enough: content with both the Fresh and the Salt bit passes for either water.
// Content with no bits passes only if `allowsAll` is set.
bool IsEligible(const Eligibility& eligibility, std::int32_t suitedWaters) {
    const auto bit = SuitedWatersOf(eligibility.water);
    return eligibility.allowsAll || (suitedWaters & bit) != 0;
}

// BredFish is in from the start, whatever the water, because no design has to vouch for it.
std::set<ItemKind> CreatureKinds(const Eligibility& eligibility) {
    std::set kinds{BredFish};
    auto designs = FishDesignRegistry::Instance();
    for (auto& key : designs->GetAll())
        if (auto design = designs->FindByName(key); IsEligible(eligibility, design->suitedWaters)) kinds.insert(KindFor(design->family));
    for (auto& walker : WalkerRegistry::Instance()->GetEntries())
        if (IsEligible(eligibility, walker->suitedWaters)) kinds.insert(Walker);
    for (auto& swimmer : SpeciesRegistry::Instance()->GetEntries())
        if (IsEligible(eligibility, swimmer->suitedWaters)) kinds.insert(SwimmingSpecies);
    return kinds;
}

/// Returns the `ModelGroups` that the eligible definitions have between them.
std::int32_t GroupsOf(const auto& definitions, const Eligibility& eligibility) {
    // Starts at 0 and skips null definitions, so with nothing eligible the result has no bits, and
    // `ModelKinds` makes an empty set of it.
    std::int32_t groups = 0;
    for (auto& definition : definitions)
        if (definition && IsEligible(eligibility, definition->suitedWaters)) groups |= definition->groups;
    return groups;
}

// A set bit that is none of the named groups counts as OtherDecoration. With the bits of Stone and
// one unnamed group, the result is Stone and OtherDecoration.
std::set<ItemKind> ModelKinds(std::int32_t groups) {
    std::set<ItemKind> kinds;
    for (auto kind : {Stone, Wood, Coral, Plant, Bubbler, Ornament, OtherDecoration})
        if (GroupsInclude(groups, kind)) kinds.insert(kind);
    return kinds;
}

}

Eligibility Eligibility::Of(const ITank& tank) { return {.water = tank.GetWaterType(), .allowsAll = !tank.IsWaterRunning()}; }

std::set<ItemKind> GetAvailableItemKinds(FilteredList list, const Eligibility& eligibility) {
    switch (list) {
        case FilteredList::SpeciesCatalogue:
        case FilteredList::StoredFish:
        case FilteredList::TankFish: return CreatureKinds(eligibility);
        case FilteredList::DecorationCatalogue:
        case FilteredList::StoredDecorations: {
            auto& models = ModelLibrary::GetInstance()->content;
            // The Bubbler bit is added by hand, so that kind is available even if no definition
            // has it.
            return ModelKinds(GroupsOf(models.generatedDefinitions, eligibility) | GroupsOf(models.variantDefinitions, eligibility) |
                              GroupsOf(models.riggedDefinitions, eligibility) | ModelGroups::Bubbler);
        }
        case FilteredList::TankPlants: return ModelKinds(GroupsOf(ModelLibrary::GetInstance()->content.riggedDefinitions, eligibility));
        // Reads no definitions: corals depend on the water alone, so a tank with running fresh
        // water gets an empty set.
        case FilteredList::TankCorals: return ModelKinds(IsEligible(eligibility, SuitedWaters::Salt) ? ModelGroups::Coral : 0);
        default: return {};
    }
}

std::vector<Ref<KindSet>> GetKindGroups(FilteredList list, const Eligibility& eligibility) {
    const auto available = GetAvailableItemKinds(list, eligibility);
    auto collect = [&](KindGroup group) { return AllAvailable(group, available); };
    switch (list) {
        case FilteredList::SpeciesCatalogue:
        case FilteredList::StoredFish:
        case FilteredList::TankFish: return {collect(KindGroup::Fish), collect(KindGroup::OtherCreatures)};
        case FilteredList::DecorationCatalogue:
        case FilteredList::StoredDecorations:
            return {collect(KindGroup::Hardscape), collect(KindGroup::Living), collect(KindGroup::OtherDecorations)};
        // A single kind, offered without regard to `available`; the same goes for corals below.
        case FilteredList::TankPlants: return {AllChosen(KindGroup::Living, {Plant})};
        case FilteredList::TankCorals: return {AllChosen(KindGroup::Living, {Coral})};
        default: return {};
    }
}

std::vector<Ref<KindSet>> GetFixedKindGroups(GameListKind list) {
    auto whole = [](KindGroup group) { return AllChosen(group, KindsOf(group)); };
    switch (list) {
        case GameListKind::ParentSpecies: {
            // With `allowsAll` set, the water left at its default has no effect. Walkers and
            // swimmers may be in this set too, but `AllAvailable` picks only kinds of the Fish
            // group.
            auto families = CreatureKinds({.allowsAll = true});
            families.erase(BredFish);   // they have no young
            return {whole(KindGroup::PrimaryWaterType), AllAvailable(KindGroup::Fish, families)};
        }
        case GameListKind::Rooms: return {};
        default: return {whole(KindGroup::WaterType)};
    }
}

}
