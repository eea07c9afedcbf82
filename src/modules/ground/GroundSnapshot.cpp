/*
 * Saves and loads a ground through one shared field list, which keeps the order of writing and
 * reading identical. The limits on materials and service state are looked up through the stream's
 * context on each call.
 */
#include "modules/ground/GroundSnapshot.h"
#include "api/IGameApi.h"
#include "modules/ground/GroundModule.h"

namespace game {

static void Fields(auto& stream, auto& ground) {
    ServiceContainer& context = stream.Context();
    auto maxMaterials = context.Resolve<IGameApi>().GetGroundMaterialLimit();
    auto maxStateLength = context.Resolve<IModuleContent<GroundModule>>().MaxStateLength();
    stream.Fields(ground.name, ground.identity, Limited(ground.materials, maxMaterials), Optional(ground.coating),
                  Limited(ground.serviceState, maxStateLength));
}

void GroundSnapshot::Write(DataWriter& writer) const { Fields(writer, *this); }

GroundSnapshot GroundSnapshot::Read(DataReader& reader, std::uint16_t version) {
    // A newer version is rejected before any field is read, since its layout may differ.
    if (version > SaveVersion) throw UnsupportedVersionException();
    GroundSnapshot ground;
    Fields(reader, ground);
    ground.version = version;
    return ground;
}

}
