/*
 * Loads what the content offers for one game on first request, and hands out the same objects from
 * then on. They sit in maps by scope or slot key, whose elements keep their address when others
 * are added, so returned references and pointers stay valid. The seed queries use the same loaded
 * entry, but filter and sort a copy, which leaves the entry's own lists as they were.
 */
#include "state/stages/StoredEntries.h"
#include "api/IGameApi.h"
#include "modules/decorations/DecorationSorting.h"
#include "modules/fish/FishSorting.h"

namespace game {

template <class Seed> static std::vector<Seed> Accepted(std::vector<Seed> seeds, const StatusRule& rule) {
    // Undecided seeds are dropped like rejected ones. The rest keep their order.
    std::erase_if(seeds, [&](const Seed& seed) { return rule.Evaluate(seed) != Verdict::Accepted; });
    return seeds;
}

const ReorderableList<Ref<ITank>>& StoredEntries::GetTanksOfKind(CatalogueScope scope) {
    if (auto known = tanks_.find(scope); known != tanks_.end()) return known->second;
    const auto stored = Context().Resolve<IGameApi>().GetStoredTanks(scope);
    // The list is made only after the content has answered, so a call that throws leaves no empty
    // list that would pass for a known one.
    auto& tanks = tanks_[scope];
    for (auto& each : stored)
        if (auto tank = Guarded(*this, {}, [&] { return each.create(&owner_); })) tanks.Add(std::move(tank));
    return tanks;
}

template <class Entry, class Load, class... A>
Entry* StoredEntries::GetOrLoad(Slots<Entry>& slots, StageSlotKey key, Load load, A... arguments) {
    // The empty slot goes in before loading, and isNew is true only that once. A load that fails
    // or finds nothing is thus remembered: for key 0 the first call asks the content, and the
    // second returns null at once.
    const auto [at, isNew] = slots.try_emplace(key);
    auto& slot = at->second;
    if (isNew) {
        ReportErrors(Context(), typeid(*this), [&] {
            auto stored = std::invoke(load, Context().Resolve<IStageContent>(), key, &owner_);
            if (stored) slot.emplace(owner_, std::move(*stored), arguments...);
        });
    }
    return slot ? &*slot : nullptr;
}

TankSlotEntry* StoredEntries::GetStoredTankEntry(StageSlotKey key) { return GetOrLoad(tankEntries_, key, &IStageContent::GetStoredTank); }

StoredDiveSiteEntry* StoredEntries::GetFirstStageDiveSite(StageSlotKey key) {
    return GetOrLoad(firstDiveEntries_, key, &IStageContent::GetFirstStageDiveSite, DiveSiteOrigin::FirstStage);
}

StoredDiveSiteEntry* StoredEntries::GetSecondStageDiveSite(StageSlotKey key) {
    return GetOrLoad(secondDiveEntries_, key, &IStageContent::GetSecondStageDiveSite, DiveSiteOrigin::SecondStage);
}

const TankSlotEntry& StoredEntries::RequireTankEntry(StageSlotKey key) {
    auto entry = GetStoredTankEntry(key);
    if (!entry) throw NullReferenceError("The content has no stored tank for this stage.");
    return *entry;
}

std::vector<FishSeed> StoredEntries::BuildEntryStatusTableFish(StageSlotKey key, const StatusRule& rule, std::optional<SortCode> code) {
    auto& entry = RequireTankEntry(key);
    auto seeds = Accepted(entry.GetFishSeeds(), rule);
    if (code) SortFishSeeds(seeds, *code, &entry.GetVessel(), Context());
    return seeds;
}

std::vector<DecorationSeed> StoredEntries::BuildEntryStatusTableDecorations(StageSlotKey key, const StatusRule& rule,
                                                                            std::optional<SortCode> code) {
    auto& entry = RequireTankEntry(key);
    auto seeds = Accepted(entry.GetDecorationSeeds(), rule);
    if (code) SortDecorationSeeds(seeds, *code, &entry.GetVessel(), Context());
    return seeds;
}

}
