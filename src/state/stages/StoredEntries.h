#pragma once
#include "api/CatalogueQuery.h"
#include "base/ReorderableList.h"
#include "records/catalogue/SortCode.h"
#include "state/stages/SlotEntries.h"
#include <map>

namespace game {

/// The tanks and dive sites that the content provides for one game. Each key is loaded once and kept for as long as the game lives,
/// also if it yields nothing. An exception while loading is reported, and yields nothing.
class StoredEntries {
public:
    explicit StoredEntries(IGameState& owner) : owner_(owner) {}
    ServiceContainer& Context() const { return owner_.Context(); }

    /// Returns the finished tanks that come with the game.
    const ReorderableList<Ref<ITank>>& GetTanksOfKind(CatalogueScope scope);

    /// All three return null if the content has no such slot.
    TankSlotEntry* GetStoredTankEntry(StageSlotKey key);
    StoredDiveSiteEntry* GetFirstStageDiveSite(StageSlotKey key);
    StoredDiveSiteEntry* GetSecondStageDiveSite(StageSlotKey key);

    /// `BuildEntryStatusTableFish` and `BuildEntryStatusTableDecorations` return the seeds of a stored tank that the rule accepts: in their
    /// stored order, unless a sort code is given. They throw NullReferenceError if the content has no such slot.
    std::vector<FishSeed> BuildEntryStatusTableFish(StageSlotKey key, const StatusRule& rule, std::optional<SortCode> code = {});
    std::vector<DecorationSeed> BuildEntryStatusTableDecorations(StageSlotKey key, const StatusRule& rule,
                                                                 std::optional<SortCode> code = {});

private:
    template <class Entry> using Slots = std::map<StageSlotKey, std::optional<Entry>>;

    /// `load` is the content's operation for these slots; `arguments` are passed to the entry's constructor last.
    template <class Entry, class Load, class... A> Entry* GetOrLoad(Slots<Entry>& slots, StageSlotKey key, Load load, A... arguments);
    const TankSlotEntry& RequireTankEntry(StageSlotKey key);

    IGameState& owner_;
    std::map<CatalogueScope, ReorderableList<Ref<ITank>>> tanks_;
    Slots<TankSlotEntry> tankEntries_;
    Slots<StoredDiveSiteEntry> firstDiveEntries_, secondDiveEntries_;
};

}
