/*
 * Turns a whole lighting into a block of bytes and back. Both directions run through one list of
 * fields, so they can't drift apart.
 */
#include "tank/lighting/TankLightingSnapshot.h"

namespace game {

// The order is the stored format: moving a field would make existing blocks unreadable or wrong.
static void BlockFields(auto& stream, auto& lighting) { stream.Fields(LightingVersionByte(), lighting.mode, lighting.lamps, lighting.bar); }

Bytes TankLightingSnapshot::ToBytes(ServiceContainer& context) const {
    DataWriter writer(context);
    BlockFields(writer, *this);
    return writer.Finish();
}

TankLightingSnapshot TankLightingSnapshot::FromBytes(ServiceContainer& context, const Bytes& bytes) {
    DataReader reader(context, bytes);
    TankLightingSnapshot lighting;
    BlockFields(reader, lighting);
    return lighting;
}

void TankLightingSnapshot::Write(DataWriter& writer) const { writer.WriteBytes(ToBytes(writer.Context())); }

TankLightingSnapshot TankLightingSnapshot::Read(DataReader& reader, std::uint16_t) {
    // The tank's version is not used, and MaxBytes limits the block's size.
    return FromBytes(reader.Context(), reader.ReadBytes(MaxBytes));
}

}
