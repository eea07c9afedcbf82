#pragma once
#include "state/stages/StageSnapshot.h"

namespace game {

/// The saved form of a StagedStatePart. The other kinds of game store nothing in its place.
struct StatePartSnapshot {
    static constexpr FailureCode Failure = FailureCode::StatePart;

    StageKind currentKind = StageKind::None;
    std::vector<TankSnapshot> tanks{};
    std::vector<DiveSiteSnapshot> diveSites{};
    std::vector<std::string> species{};   ///< the texts of their identities
    std::vector<StageSnapshot> stages{};

    bool operator==(const StatePartSnapshot&) const = default;

    /// `Write` and `Read` throw for lists that are longer than the IReadSettings allow.
    void Write(DataWriter& writer) const;
    static StatePartSnapshot Read(DataReader& reader, std::uint16_t version);
};

}
