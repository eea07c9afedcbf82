/*
 * Converts a tank's records to values and back by walking the rows of TankCollections, so that one
 * piece of code serves lists and slots. Seeds leave through ExportSeeds and enter through
 * PopulateRecords; snapshots leave through SaveRecords and return through LoadRecords.
 * CopyServiceStates pairs the records of two tanks by position, so the copy must already hold its
 * records, in the original's order.
 */
#include "tank/collections/TankRecordValues.h"
#include "modules/decorations/DecorationGroup.h"
#include "records/catalogue/SkipWatch.h"
#include "tank/collections/TankCollections.h"
#include "tank/definition/TankData.h"

namespace game {
namespace {

/// Appends to a list, or fills a slot.
template <class T> void Put(std::vector<T>& values, T value) { values.push_back(std::move(value)); }
template <class T> void Put(std::optional<T>& values, T value) { values = std::move(value); }

template <class Record> Ref<Record> CreateFor(const ITank& tank, const SeedOf<Record>& seed) {
    return CreateRecord<Record>(tank.Owner(), seed, tank.Shape());
}

// Bred species and groups of decorations belong to a game, and a seed may come from another one.

template <> Ref<Fish> CreateFor<Fish>(const ITank& tank, const FishSeed& seed) {
    return New<Fish>(tank.Owner(), seed.ForGame(*tank.Owner()), tank.Shape());
}

template <> Ref<Decoration> CreateFor<Decoration>(const ITank& tank, const DecorationSeed& seed) {
    auto decoration = New<Decoration>(tank.Owner(), seed, tank.Shape());
    // The group is asked of the new decoration, not of the seed. If it belongs to another owner,
    // this first object is dropped and another is restored from its snapshot for the tank's owner.
    auto group = decoration->Group();
    if (!group || group->Owner() == tank.Owner()) return decoration;
    return Decoration::Restore(tank.Owner(), decoration->ToSnapshot(), tank.Shape());
}

template <class Row> void Populate(ITank& tank, const Row& row, const TankSeeds& allSeeds) {
    using Record = typename Row::Record;
    auto& seeds = allSeeds.*row.seeds;
    if constexpr (Row::IsList) {
        // All records are created before the list is touched, so an exception from one of them
        // leaves the old list in place.
        std::vector<Ref<Record>> records;
        for (auto& seed : seeds) records.push_back(CreateFor<Record>(tank, seed));
        row.Of(tank).ReplaceAll(std::move(records));
    } else {
        // A missing seed empties the slot; unlike Load, this doesn't fall back on the catalogue's
        // default.
        row.Of(tank).SetCurrent(seeds ? CreateFor<Record>(tank, *seeds) : nullptr);
    }
}

/// Returns whether tanks of this kind come with such a record, and are never without one.
template <class Record> bool HasDefault(const TankContents& contents) {
    // False for every type but Ground and Dressing. This keeps Load from calling the room's
    // `createDefault`, which is null.
    if constexpr (std::same_as<Record, Ground>) return !contents.groundMaterials.empty();
    else return std::same_as<Record, Dressing> && contents.dressing;
}

template <class Row> void Load(ITank& tank, const Row& row, const TankRecordSnapshots& allSaved) {
    auto& saved = allSaved.*row.snapshots;
    if constexpr (!Row::IsList) {
        auto& slot = row.Of(tank);
        slot.LoadSnapshot(tank.Owner(), saved);
        // The slot can be empty because nothing was saved or because the saved record was skipped.
        // Both cases get the default if the catalogue has one.
        if (slot.HasCurrent() || !HasDefault<typename Row::Record>(tank.GetData().contents)) return;
        slot.SetCurrent(row.createDefault(tank));
        // Noted only if a ground was saved but could not be loaded; a file without a ground gets
        // the default silently.
        if (saved && std::same_as<typename Row::Record, Ground>) SkipWatch::NoteDefaultGround();
    } else if constexpr (IsSizedByTank<typename Row::Record>) row.Of(tank).LoadSnapshots(tank.Owner(), saved, tank.Shape());
    else row.Of(tank).LoadSnapshots(tank.Owner(), saved);
}

}

TankSeeds ExportSeeds(const ITank& tank) {
    TankSeeds seeds;
    ForEachCollection([&](auto& row) { row.Of(tank).ForEach([&](auto& record) { Put(seeds.*row.seeds, record.ToSeed()); }); });
    return seeds;
}

TankRecordSnapshots SaveRecords(const ITank& tank) {
    TankRecordSnapshots saved;
    ForEachCollection([&](auto& row) { row.Of(tank).ForEach([&](auto& record) { Put(saved.*row.snapshots, record.ToSnapshot()); }); });
    return saved;
}

void PopulateRecords(ITank& tank, const TankSeeds& seeds) {
    ForEachCollection([&](auto& row) { Populate(tank, row, seeds); });
}

void CopyServiceStates(const ITank& original, ITank& copy) {
    ForEachCollection([&](auto& row) {
        // Names and states are collected per row and handed out in the same order: the second fish
        // of the copy gets those of the original's second fish.
        std::vector<std::pair<Text, Bytes>> records;
        row.Of(original).ForEach([&](auto& record) { records.emplace_back(record.Name().GivenText(), record.GetService().ExportState()); });
        std::size_t next = 0;
        row.Of(copy).ForEach([&](auto& record) {
            // `at` throws if the copy has more records in this row than the original.
            auto& [name, state] = records.at(next++);
            record.Name().SetText(name);
            record.GetService().RestoreState(state, 0);
        });
    });
    copy.GetService().RestoreState(original.GetService().ExportState(), 0);
}

void LoadRecords(ITank& tank, const TankRecordSnapshots& saved) {
    ForEachCollection([&](auto& row) { Load(tank, row, saved); });
}

}
