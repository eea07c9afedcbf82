/*
 * Stores a version, the running flag and the time, followed by the water and its data version only
 * if the flag is set, so both methods must keep the same field order.
 */
#include "tank/time/TankEquipmentSnapshot.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

static constexpr std::uint16_t FormatVersion = 1;
/// Every other stored state means stopped.
static constexpr std::uint8_t RunningState = 1;

void TankEquipmentSnapshot::Write(DataWriter& writer) const {
    // Checked before the first write, so a refused state leaves nothing half written in the
    // stream.
    if (isRunning && !water) throw DataFormatException("A running tank has no water.");
    writer.WriteVersion(FormatVersion);
    writer.Fields(isRunning, time);
    if (isRunning) writer.Fields(*water, dataVersion);
}

TankEquipmentSnapshot TankEquipmentSnapshot::Read(DataReader& reader, std::uint16_t) {
    TankEquipmentSnapshot saved;
    const auto version = reader.ReadVersion(FormatVersion);
    saved.isRunning = reader.ReadByte() == RunningState;
    saved.time = reader.ReadBigInteger();
    // Version 0 has one more byte here. Unless it is consumed, the water would be read one byte
    // too early.
    if (version == 0) reader.ReadByte();   // no longer used
    if (saved.isRunning) reader.Fields(saved.water.emplace(), saved.dataVersion);
    return saved;
}

}
