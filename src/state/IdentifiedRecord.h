#pragma once
#include "api/IGameState.h"
#include "base/Map.h"
#include "core/values/Uuid.h"
#include "state/IdentityFactory.h"
#include "state/storage/SavedStates.h"
#include "tank/readings/ParameterSets.h"
#include <memory>
#include <optional>

namespace game {

class GameProgress;
class TallySnapshot;
class UpgradeRegistry;
struct IdentifiedRecordSnapshot;

/// What belongs to a game as a whole, not to one of its records.
class IdentifiedRecord {
public:
    /// The owner and its tally outlive the record.
    IdentifiedRecord(IGameState& owner, const TallySnapshot& tally, std::uint64_t identitySeries);
    ~IdentifiedRecord();
    ServiceContainer& Context() const { return owner_.Context(); }

    /// Tells this game from all others, also from its copies.
    const Uuid& GetIdentity() const { return identity_; }
    /// Is 1 for a new game.
    std::int32_t GetSaveCount() const { return saveCount_; }
    /// Call it after each successful save.
    void CountSave() { ++saveCount_; }

    IdentityFactory& GetIdentityFactory() { return identities_; }
    UpgradeRegistry& GetUpgradeRegistry();
    /// The journal, the counters, countdowns and quotas, and the rewards.
    GameProgress& GetProgress();

    /// Returns 0 while the game is not marked.
    std::uint8_t GetMark() const { return mark_; }
    /// Notifies the IGameApi, then stores the mark.
    void SetMark(std::uint8_t code);

    /// The sum of the amounts of all object signals.
    std::int64_t GetAccumulator() const { return accumulator_; }
    void OnObjectSignal(std::int64_t amount);

    // The pages of the water panel. The player can change only the overview.
    /// Returns the pages that the player has changed.
    std::vector<ParameterSetKind> GetLevelCategories() const;
    /// Returns the parameters on a page. Without water the urgent page is empty.
    ParameterSet GetLevels(ParameterSetKind category, const WaterBody* water = nullptr) const;
    /// Puts a parameter in a place of the overview. Ignores the other pages, a place beyond the page, and an unknown parameter.
    void SetLevel(ParameterSetKind category, std::size_t place, ParameterKind parameter);

    // The names of bred species
    /// Returns the names of the collected species and of those in the tanks, by the texts of their identities.
    Map<std::string, std::string> BuildNameMap() const;
    /// Gives the species their loaded names. Until then, those are the names that are saved.
    void ApplyNames();

    IdentifiedRecordSnapshot CreateSnapshot();
    /// Only holds the names and the states, for ApplyNames and RestoreSavedStates. Throws ArgumentError for a damaged identity.
    void Restore(const IdentifiedRecordSnapshot& saved);

    // The bytes that tables and services keep in a save
    /// Holds the states of a loaded game. Until RestoreSavedStates is called, they are what ExportStates returns.
    void SetLoadedStates(SavedStates states);
    /// Gives each ISavedState its bytes, in the order of their ids. An exception is reported, and the others still get theirs.
    void RestoreSavedStates();
    /// Collects the bytes of each ISavedState. Where there is none, or it throws, or they are too many, the loaded bytes take their place.
    SavedStates ExportStates();

private:
    /// Returns null if nothing takes these bytes.
    ISavedState* FindOwner(SavedStateId id);

    IGameState& owner_;
    const TallySnapshot& tally_;
    IdentityFactory identities_;
    std::unique_ptr<UpgradeRegistry> upgrades_;
    std::unique_ptr<GameProgress> progress_;
    Uuid identity_ = Uuid::Random();
    std::int32_t saveCount_ = 1;
    std::uint8_t mark_ = 0;
    std::int64_t accumulator_ = 0;
    std::optional<ParameterSet> overview_;
    std::optional<Map<std::string, std::string>> loadedNames_;
    SavedStates loadedStates_;
    bool restorePending_ = false;
};

}
