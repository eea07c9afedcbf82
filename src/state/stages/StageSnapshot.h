#pragma once
#include "modules/dives/DiveSiteSnapshot.h"
#include "state/stages/DiveGoal.h"
#include "state/stages/StageKind.h"
#include "tank/storage/TankSnapshot.h"

namespace game {

/// The saved form of a stage.
struct StageSnapshot {
    StageSnapshotCode code = StageSnapshotCode::TimesOnly;   ///< stored by the StatePartSnapshot, ahead of all stages
    StageKind kind = StageKind::None;
    std::int64_t startTicks = 0, lastActiveTicks = 0, finishTicks = 0;   ///< stored local times, or 0 for none

    // Only with the code Tank
    TankSnapshot tank{};
    float progress = 0;
    // Only with the codes of the dives
    DiveSiteSnapshot diveSite{};
    std::vector<ObservedFish> observed{};   ///< this and the next are stored by the StatePartSnapshot, behind all stages
    ScanRecord scans{};

    bool operator==(const StageSnapshot&) const = default;

    bool HoldsTank() const { return code == StageSnapshotCode::Tank; }
    bool HoldsDiveSite() const { return code == StageSnapshotCode::FirstDive || code == StageSnapshotCode::SecondDive; }

    /// Writes or reads the fields that `code` selects.
    static void Fields(auto& stream, auto& stage) {
        stream.Fields(stage.kind, stage.startTicks, stage.lastActiveTicks, stage.finishTicks);
        if (stage.HoldsTank()) stream.Fields(stage.tank, Finite(stage.progress));
        if (stage.HoldsDiveSite()) stream.Fields(stage.diveSite);
    }
};

}
