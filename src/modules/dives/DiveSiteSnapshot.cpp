/*
 * Captures a site as an optional record snapshot, restores it, and wraps it with a version for a
 * file.
 */
#include "modules/dives/DiveSiteSnapshot.h"
#include "modules/dives/DiveSite.h"

namespace game {

DiveSiteSnapshot DiveSiteSnapshot::FromRecord(const Ref<DiveSite>& record) {
    DiveSiteSnapshot snapshot;
    // A new snapshot already holds a default site, so a null record has to clear it.
    snapshot.site = record ? std::optional(record->ToSnapshot()) : std::nullopt;
    return snapshot;
}

void DiveSiteSnapshot::MarkOrigin(DiveSiteOrigin origin, IGameState& owner) {
    if (!site) return;
    site->origin = origin;
    site->identity = owner.NewIdentity(DiveSiteModule::Identity);
}

Ref<DiveSite> DiveSiteSnapshot::Restore(const Ref<IGameState>& owner) const { return site ? DiveSite::Restore(owner, *site) : nullptr; }

void DiveSitePackage::Write(DataWriter& writer) const {
    writer.WriteVersion(SaveVersion);
    writer.WriteObject(snapshot);
}

DiveSitePackage DiveSitePackage::Read(DataReader& reader, std::uint16_t) {
    // Follows the order of Write: the version, then the object.
    reader.ReadVersion(SaveVersion);
    return {reader.ReadObject<DiveSiteSnapshot>()};
}

}
