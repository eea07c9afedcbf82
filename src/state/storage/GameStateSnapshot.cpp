/*
 * Turns a saved game into a stream and back. Write knows a single layout, while reading picks
 * between that and the older ones by the stored version, which comes first because it decides
 * which fields follow. Both directions have to name the fields in the same order, since the stream
 * is read in sequence.
 */
#include "state/storage/GameStateSnapshot.h"
#include "api/IReadSettings.h"

namespace game {

namespace {

// Before version 10 no kind is stored, so the default Simulation stands. Versions 10 and 11 store
// the kind but no stage data, version 12 adds the stage data, and from 13 on ReadFields applies.
constexpr std::uint16_t FirstVersionWithKind = 10, FirstVersionWithKindPart = 12, FirstVersionWithListPart = 13;

/// Skips the numbers and texts that surround the tanks of the old layouts.
std::vector<TankSnapshot> ReadLegacyTanks(DataReader& reader, std::int32_t limit) {
    for (int pair = 0; pair < 2; ++pair) {
        reader.ReadUInt();
        reader.ReadString();
    }
    auto tanks = reader.ReadObjectArray<TankSnapshot>(limit);
    reader.ReadString();
    reader.ReadString();
    return tanks;
}

/// Reads what follows the amounts in the layouts that hold the three lists apart.
void ReadLegacyFields(DataReader& reader, GameStateSnapshot& game) {
    auto& limits = reader.Context().Resolve<IReadSettings>();
    SnapshotBundle lists{.tanks = ReadLegacyTanks(reader, limits.MaxTanks())};
    reader.Fields(game.clockData, game.tallyData, game.identifiedRecord);
    reader.Fields(Limited(lists.groups, limits.MaxDecorationGroups()), Limited(lists.species, limits.MaxBredSpecies()));
    if (game.version >= FirstVersionWithKind) reader.Fields(game.targetId);

    // The lists are in the stream for every kind, so they are read for a staged game too and then
    // dropped. A staged game of version 11 thus ends with empty lists and no kindPartData.
    if (game.kind != GameKind::Staged) game.listPartData = std::move(lists);
    else if (game.version >= FirstVersionWithKindPart) game.kindPartData = reader.ReadObject<StatePartSnapshot>();
}

void ReadFields(DataReader& reader, GameStateSnapshot& game) {
    reader.Fields(game.clockData, game.tallyData, game.identifiedRecord, game.targetId);
    if (game.kind == GameKind::Staged) game.kindPartData = reader.ReadObject<StatePartSnapshot>();
    else reader.Fields(game.listPartData);
}

void RequireKnown(GameKind kind) {
    if (std::ranges::find(AllGameKinds, kind) == AllGameKinds.end()) throw DataFormatException("The kind of the game is unknown.");
}

}

void GameStateSnapshot::Write(DataWriter& writer) const {
    if (refused) throw InvalidOperationError("A game of a newer version can't be written, because it wasn't read.");
    RequireKnown(kind);
    writer.WriteVersion(SaveVersion);
    writer.Fields(kind, amounts, clockData, tallyData, identifiedRecord, targetId);
    // ReadFields expects a StatePartSnapshot in every staged game, so a missing one is written as
    // a default.
    if (kind != GameKind::Staged) writer.Fields(listPartData);
    else if (kindPartData) writer.Fields(*kindPartData);
    else writer.Fields(StatePartSnapshot());
}

static GameStateSnapshot ReadKnownVersion(DataReader& reader, std::uint16_t version) {
    GameStateSnapshot game{.version = version};
    if (version >= FirstVersionWithKind) reader.Fields(game.kind);
    RequireKnown(game.kind);
    reader.Fields(game.amounts);
    if (version < FirstVersionWithListPart) ReadLegacyFields(reader, game);
    else ReadFields(reader, game);
    return game;
}

GameStateSnapshot GameStateSnapshot::Read(DataReader& reader, std::uint16_t) {
    // The widest limit lets a newer version through to the comparison below, which returns a
    // refused snapshot.
    const auto version = reader.ReadVersion(std::numeric_limits<std::uint16_t>::max());
    const GameStateSnapshot newer{.version = version, .refused = true};
    if (version > SaveVersion) return newer;
    try {
        return ReadKnownVersion(reader, version);
    } catch (const UnsupportedVersionException&) {
        return newer;   // some parts have versions of their own
    }
}

}
