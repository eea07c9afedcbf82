#pragma once
#include "api/kinds/GameKind.h"
#include "records/money/AmountSlots.h"
#include "state/collections/SnapshotBundle.h"
#include "state/stages/StatePartSnapshot.h"
#include "state/storage/IdentifiedRecordSnapshot.h"
#include "state/tally/TallySnapshot.h"
#include "state/time/ClockState.h"

namespace game {

/// A saved game.
struct GameStateSnapshot {
    static constexpr FailureCode Failure = FailureCode::GameState;

    GameKind kind = GameKind::Simulation;
    AmountSlots amounts{};
    ClockState clockData{};
    TallySnapshot tallyData{};
    IdentifiedRecordSnapshot identifiedRecord{};
    std::string targetId{};                            ///< the text of the target's identity; empty up to version 9
    std::optional<StatePartSnapshot> kindPartData{};   ///< only for a staged game, from version 12 on
    SnapshotBundle listPartData{};                     ///< empty, and not stored, for a staged game

    // Not stored
    std::uint16_t version = SaveVersion;   ///< the version that it was read with
    bool refused = false;                  ///< set if the game, or a part of it, is of a newer version; nothing else is set then

    /// Returns None unless the game is staged.
    StageKind CurrentStage() const { return kindPartData ? kindPartData->currentKind : StageKind::None; }

    // These two make a copy that is sent away smaller, one after the other. They must never be applied to a save.
    /// Keeps only the tank with this identity, or else the first one.
    void ReduceToTank(const TypedValue& identity) { listPartData.KeepSnapshotNamed(identity); }
    void DropWaterHistory() { listPartData.ClearFirstWaterHistory(); }

    /// Writes the current version, then the fields. Throws for whatever could not be read again.
    void Write(DataWriter& writer) const;
    /// Reads every version. Throws for an unknown kind of game.
    static GameStateSnapshot Read(DataReader& reader, std::uint16_t);
};

}
