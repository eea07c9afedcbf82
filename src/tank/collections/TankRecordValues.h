#pragma once
#include "modules/changers/WaterChanger.h"
#include "modules/decorations/Decoration.h"
#include "modules/dosing/DosingUnit.h"
#include "modules/dressing/Dressing.h"
#include "modules/filters/WaterFilter.h"
#include "modules/fish/Fish.h"
#include "modules/ground/Ground.h"
#include "modules/regulators/Regulator.h"
#include "modules/room/Room.h"
#include "modules/supplies/Supply.h"
#include "modules/walls/WallBackground.h"
#include "water/VesselShape.h"

namespace game {

/// One value for each record of a tank: a list of them for each of its lists, at most one for each slot.
template <template <class Record> class ValueOf> struct TankRecordValues {
    std::vector<ValueOf<Fish>> fish{};
    std::vector<ValueOf<Decoration>> decorations{};
    std::optional<ValueOf<Dressing>> dressing{};
    std::optional<ValueOf<Ground>> ground{};
    std::vector<ValueOf<WallBackground>> wallBackgrounds{};
    std::vector<ValueOf<WaterFilter>> waterFilters{};
    std::vector<ValueOf<Regulator>> regulators{};
    std::vector<ValueOf<WaterChanger>> waterChangers{};
    std::vector<ValueOf<DosingUnit>> dosingUnits{};
    std::vector<ValueOf<Supply>> supplies{};
    std::optional<ValueOf<Room>> room{};

    bool operator==(const TankRecordValues&) const = default;
};

template <class Record> using SeedOf = typename Record::Seed;
template <class Record> using SnapshotOf = decltype(std::declval<const Record&>().ToSnapshot());

/// What the records of a new tank are created from.
using TankSeeds = TankRecordValues<SeedOf>;
/// The saved forms of a tank's records.
using TankRecordSnapshots = TankRecordValues<SnapshotOf>;

/// Returns the seed of a new record for a tank of this shape. Grounds and wall backgrounds need more than one link.
template <class Record> SeedOf<Record> NewSeed(const Ref<typename Record::Link>& link, int choice, const VesselShape& shape) {
    if constexpr (requires { link->GetOrCreate()->InitialValues(); }) return SeedOf<Record>::Of(link, choice);
    else return SeedOf<Record>::Of(link, choice, shape);
}

/// Whether the record takes the tank's shape when it is created or restored.
template <class Record> constexpr bool IsSizedByTank = std::is_constructible_v<Record, Ref<IGameState>, SeedOf<Record>, VesselShape>;

template <class Record> Ref<Record> CreateRecord(const Ref<IGameState>& owner, const SeedOf<Record>& seed, const VesselShape& shape) {
    if constexpr (IsSizedByTank<Record>) return New<Record>(owner, seed, shape);
    else return New<Record>(owner, seed);
}

class ITank;

TankSeeds ExportSeeds(const ITank& tank);
TankRecordSnapshots SaveRecords(const ITank& tank);

// Both replace all records of the tank, and bypass its rules, its service and its water: call them before the water is first used.
void PopulateRecords(ITank& tank, const TankSeeds& seeds);
/// Records of unknown catalogue entries are reported and skipped.
void LoadRecords(ITank& tank, const TankRecordSnapshots& saved);
/// Gives the services of a copy, and of its records, the states of the original's: seeds hold no poses, colours or shape of the ground.
void CopyServiceStates(const ITank& original, ITank& copy);

}
