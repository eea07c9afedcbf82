#pragma once
#include "tank/storage/TankSnapshot.h"

namespace game {

/// What a tank file and a shared tank hold. One of the marks is set before the snapshot is restored.
struct TankSaveHolder {
    static constexpr FailureCode Failure = FailureCode::Tank;

    TankSnapshot snapshot{};
    bool allowsCopies = false;   ///< whether a stranger who downloads the tank may copy it

    bool operator==(const TankSaveHolder&) const = default;

    void MarkLoadedFromFile(IGameState& owner) { snapshot.MarkOrigin(TankOrigin::FromFile, owner); }
    /// For a tank that comes with the game.
    void MarkFetched(const TypedValue& fixedIdentity) { snapshot.MarkBuiltIn(fixedIdentity); }
    /// For a downloaded tank. `isOwn` says whether the player shared it.
    void MarkWorkshop(bool isOwn, IGameState& owner);
    void MarkFromGameState(IGameState& owner) { snapshot.MarkOrigin(TankOrigin::ReadyMade, owner); }

    void Write(DataWriter& writer) const;
    /// Reads the file's own version, and throws for one that is newer than SaveVersion.
    static TankSaveHolder Read(DataReader& reader, std::uint16_t = 0);
};

}
