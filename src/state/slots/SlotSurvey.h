#pragma once
#include "core/values/Uuid.h"
#include "persistence/files/StoreJob.h"
#include "state/storage/GameStateSnapshot.h"
#include <limits>

namespace game {

/// What a save slot holds. The numbers are fixed.
enum class SlotState : std::uint8_t {
    Empty,
    Current,
    Older,        ///< a game of an older version, which can be loaded
    Unreadable,   ///< a damaged file
    Newer,
    Failed   ///< the file couldn't be opened
};

SlotState Classify(const LoadResult<GameStateSnapshot>& read);
constexpr bool IsLoadable(SlotState state) { return state == SlotState::Current || state == SlotState::Older; }

/// What the list of slots shows about a game.
struct SlotSummary {
    static SlotSummary Of(const GameStateSnapshot& saved);

    GameKind kind;
    Timestamp startTime, saveTime;
    StageKind stage;                ///< None unless the game is staged
    int tankCount;                  ///< 0 in a staged game
    std::optional<Uuid> identity;   ///< empty if it is damaged
};

/// The games of all ten slots, as they were when the survey last ran. Until then all slots count as empty.
class SlotSurvey {
public:
    struct Totals {
        int nonEmpty = 0, loadable = 0;
        int problems = 0;   ///< the slots that are neither empty nor loadable
        /// The range of the versions of the loadable games.
        std::int32_t minVersion = std::numeric_limits<std::int32_t>::max(), maxVersion = std::numeric_limits<std::int32_t>::min();
    };

    explicit SlotSurvey(ServiceContainer& context);
    /// Reads every slot again.
    void Run();

    /// `ResultOf` and `StateOf` throw for an unknown slot.
    const LoadResult<GameStateSnapshot>& ResultOf(SaveSlot slot) const { return results_.at(std::size_t(slot)); }
    SlotState StateOf(SaveSlot slot) const { return Classify(ResultOf(slot)); }
    Totals GetTotals() const;
    /// Returns what the loadable game of the highest version passes on to the player's settings; among equals the first slot's.
    std::optional<SettingsTakeOver> GetSettingsTakeOver() const;

    /// Returns the first empty slot.
    std::optional<SaveSlot> FindFreeSlot() const;
    /// Sets the slot that is loaded next to that of the game that was saved last. Does nothing if no game is loadable.
    void SelectLatestSlot() const;
    /// Writes each game of the current version to the archive. Failures are only logged. Calling it again does nothing.
    void ArchiveSummaries();

    /// Copies a slot's saved game to a free slot, names the copy after it, and runs the survey again. Returns the copy's slot.
    /// Fails if the game isn't loadable or no slot is free. The running game's slot is not free, even before its first save.
    Result<SaveSlot> CopySlot(SaveSlot source);
    /// Deletes a slot's saved game, its name and its pictures, and runs the survey again. The game itself goes last, so that after a
    /// failure it can be deleted again. Fails for the running game, whose next save would bring it back without its pictures.
    Outcome DeleteSlot(SaveSlot slot);

private:
    std::vector<SaveSlot> SlotsWhere(bool (*isWanted)(SlotState)) const;
    const GameStateSnapshot& GameOf(SaveSlot slot) const { return ResultOf(slot).value.value(); }
    /// A game never forgets that the computer's clock was once ahead. What it then says is replaced by the time of its file.
    Timestamp PlausibleSaveTimeOf(SaveSlot slot) const;

    ServiceContainer& context_;
    std::vector<LoadResult<GameStateSnapshot>> results_;   ///< by slot
    bool hasArchived_ = false;
};

}
