#pragma once
#include "api/ISavedState.h"
#include "base/Map.h"
#include "state/progress/HelpEntry.h"
#include "state/progress/MilestoneGroup.h"
#include "state/progress/NoticePresenter.h"
#include <string>

namespace game {

enum class HelpPage : std::int32_t { Guide, Videos, Tips, Milestones = 4 };

/// The numbers are fixed.
enum class NoticeStatus : std::uint8_t { Shown, NotShown };

/// What the player has achieved and seen in one game: milestones, notices and tips.
class Journal final : public ISavedState {
public:
    /// In seconds.
    static constexpr float TipInterval = 10;

    /// The game, its tally and the keys of the tips outlive the journal.
    Journal(IGameState& game, const TallySnapshot& tally, std::span<const std::string_view> tipKeys)
        : game_(game), tally_(tally), tipKeys_(tipKeys) {}
    ServiceContainer& Context() const { return game_.Context(); }

    // Milestones
    bool CanTrackMilestones() const;
    bool IsUndiscovered(Milestone milestone) const { return !discovered_.ContainsKey(milestone); }
    MilestoneGroup GetGroup(MilestoneGroupKind kind) const { return {*this, kind}; }
    void AddDiscovered(Milestone milestone) { discovered_.GetOrAdd(milestone); }
    /// Adds what the tally shows already, without a word: an older version of the game didn't look for all of it.
    void Start();
    /// Adds the milestones that the tally shows by now, and tells the player of each. Sends the achievements of all full groups every
    /// time: Steam may have missed them.
    void Refresh();

    // Notices
    bool CanShowNotices() const;
    /// Shows the notice and remembers it, unless it was seen before or can't be shown.
    NoticeStatus TryMarkNotice(Notice notice);
    const Bytes& SeenNoticesArray() const { return seenNotices_; }
    void SetSeenNotices(const Bytes& notices);

    // The help
    /// Returns null if there is no tip.
    Text TipText(TipMode mode);
    /// The first three pages share their entries. An unknown page has none.
    std::span<const HelpEntry> GetEntries(HelpPage page);

    /// Forgets the milestones and the notices.
    void Clear();
    Bytes ExportState() const override;
    /// Damaged bytes are reported and clear the journal; those of a newer version change nothing.
    void RestoreState(const Bytes& saved) override;

private:
    std::vector<Milestone> AddReached();
    /// The tip about sharing is the last one, and only for those who can share.
    std::int32_t TipCount() const;
    void BuildEntries();
    void ReadState(const Bytes& saved);

    IGameState& game_;
    const TallySnapshot& tally_;
    std::span<const std::string_view> tipKeys_;
    Map<Milestone, std::monostate> discovered_;   ///< a set in the order of discovery
    Bytes seenNotices_;
    std::int32_t tipIndex_ = 0;
    std::vector<std::string> achievementNames_;           ///< reused by every refresh
    std::vector<HelpEntry> pageEntries_, groupEntries_;   ///< built on first use
};

}
