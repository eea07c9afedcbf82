#pragma once
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

/// The saved form of a GameClock. The times are stored local times, or 0 for none.
struct ClockState {
    static constexpr FailureCode Failure = FailureCode::GameState;

    std::int64_t startTime = 0, lastSeenTime = 0, markTime = 0;
    std::uint64_t clockValue = 0;

    bool operator==(const ClockState&) const = default;

    void Write(DataWriter& writer) const;
    /// Reads the clock's own version, and throws for any but 0.
    static ClockState Read(DataReader& reader, std::uint16_t = 0);
};

}
