#pragma once
#include "modules/dives/DiveSiteModule.h"
#include "records/RecordSnapshot.h"

namespace game {

class IGameState;

/// The saved form of a dive site, or of none.
struct DiveSiteSnapshot : StoredObject<DiveSiteSnapshot> {
    static constexpr FailureCode Failure = DiveSiteModule::Failure;

    std::optional<RecordSnapshot<DiveSiteModule>> site{std::in_place};

    bool operator==(const DiveSiteSnapshot&) const = default;

    /// The record may be null.
    static DiveSiteSnapshot FromRecord(const Ref<DiveSite>& record);
    /// Sets the origin and draws a fresh identity, so that the next restored site collides with none of that game.
    void MarkOrigin(DiveSiteOrigin origin, IGameState& owner);
    /// Returns null if the snapshot holds no site, or its catalogue entry is unknown.
    Ref<DiveSite> Restore(const Ref<IGameState>& owner) const;

    static void Fields(auto& stream, auto& snapshot) { stream.Fields(Nullable(snapshot.site)); }
};

/// What the file of a dive site holds.
struct DiveSitePackage {
    static constexpr FailureCode Failure = DiveSiteModule::Failure;

    DiveSiteSnapshot snapshot{};

    bool operator==(const DiveSitePackage&) const = default;

    void Write(DataWriter& writer) const;
    /// Reads the file's own version, and throws for one that is newer than SaveVersion.
    static DiveSitePackage Read(DataReader& reader, std::uint16_t = 0);
};

}
