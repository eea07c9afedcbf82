/*
 * Saves and loads the clock's fields behind a version number; both directions share the list in
 * Fields, so its order is the stored format.
 */
#include "state/time/ClockState.h"

namespace game {

static constexpr std::uint16_t StoredVersion = 0;

static void Fields(auto& stream, auto& clock) { stream.Fields(clock.startTime, clock.lastSeenTime, clock.markTime, clock.clockValue); }

void ClockState::Write(DataWriter& writer) const {
    writer.WriteVersion(StoredVersion);
    Fields(writer, *this);
}

ClockState ClockState::Read(DataReader& reader, std::uint16_t) {
    reader.ReadVersion(StoredVersion);
    ClockState clock;
    Fields(reader, clock);
    return clock;
}

}
