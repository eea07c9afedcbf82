#pragma once
#include "api/IGameState.h"
#include "state/IdentityFactory.h"
#include "state/storage/SavedStates.h"
#include <memory>

namespace game {

class UpgradeRegistry;

/// What belongs to a game as a whole, not to one of its records.
class IdentifiedRecord {
public:
    IdentifiedRecord(IGameState& owner, std::uint64_t identitySeries);
    ~IdentifiedRecord();
    ServiceContainer& Context() const { return owner_.Context(); }

    IdentityFactory& GetIdentityFactory() { return identities_; }
    UpgradeRegistry& GetUpgradeRegistry();

    /// Returns 0 while the game is not marked.
    std::uint8_t GetMark() const { return mark_; }
    /// Notifies the IGameApi, then stores the mark.
    void SetMark(std::uint8_t code);

    /// The sum of the amounts of all object signals.
    std::int64_t GetAccumulator() const { return accumulator_; }
    void OnObjectSignal(std::int64_t amount) { accumulator_ += amount; }

    // The bytes that tables and services keep in a save
    /// Holds the states of a loaded game. Until HandOutStates is called, they are what ExportStates returns.
    void SetLoadedStates(SavedStates states);
    /// Gives each ISavedState its bytes, in the order of their ids. An exception is reported, and the others still get theirs.
    void HandOutStates();
    /// Collects the bytes of each ISavedState. Where there is none, or it throws, the loaded bytes take their place.
    SavedStates ExportStates();

private:
    /// Returns null if nothing takes these bytes.
    ISavedState* KeeperOf(SavedStateId id);

    IGameState& owner_;
    IdentityFactory identities_;
    std::unique_ptr<UpgradeRegistry> upgrades_;
    std::uint8_t mark_ = 0;
    std::int64_t accumulator_ = 0;
    SavedStates loadedStates_;
    bool awaitsHandOut_ = false;
};

}
