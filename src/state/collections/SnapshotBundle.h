#pragma once
#include "api/kinds/SaveSlot.h"
#include "modules/decorations/DecorationSnapshot.h"
#include "tank/storage/TankSnapshot.h"

namespace game {

/// The saved form of a ListPart. A staged game stores nothing in its place.
struct SnapshotBundle {
    static constexpr FailureCode Failure = FailureCode::GameLists;

    std::vector<DecorationGroupSnapshot> groups{};
    std::vector<std::string> species{};   ///< the texts of their identities
    std::vector<TankSnapshot> tanks{};

    bool operator==(const SnapshotBundle&) const = default;

    /// Copies the pictures of the tanks' wall backgrounds to another slot. Goes on after a failure, and returns the first one.
    Outcome CopyBetweenSlots(ServiceContainer& context, SaveSlot from, SaveSlot to) const;

    // These two make a copy that is sent away smaller. They must never be applied to a save.
    /// Keeps only the tank with this identity, ignoring case, or else the first tank.
    void KeepSnapshotNamed(const TypedValue& identity);
    /// Drops the histories of the first tank's water. Does nothing if there is no tank or no water.
    void ClearFirstWaterHistory();

    /// `Write` and `Read` throw for lists that are longer than the IReadSettings allow.
    void Write(DataWriter& writer) const;
    static SnapshotBundle Read(DataReader& reader, std::uint16_t version);
};

}
