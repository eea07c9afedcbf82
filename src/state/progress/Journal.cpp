#include "state/progress/Journal.h"
#include "api/IGameOptions.h"
#include "api/ISteamService.h"
#include "api/IUiService.h"
#include "core/texts/LocalizedText.h"
#include "engine/scene/Random.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "records/catalogue/SkipWatch.h"
#include "text/keys/HelpKeys.h"
#include "text/messages/Message.h"

namespace game {

namespace {
using enum MilestoneGroupKind;

constexpr std::uint8_t FirstVersionWithTipIndex = 1, FirstVersionWithMilestones = 3, JournalVersion = 3;
constexpr std::int32_t MaxStoredNotices = 256, MaxStoredMilestones = 65535;

constexpr MilestoneGroupKind ShownOrder[MilestoneGroupCount]{WallsGroup,    GroundGroup,   DecorationsGroup,   DressingGroup,
                                                             FishGroup,     LightingGroup, GettingAroundGroup, RoomsGroup,
                                                             BreedingGroup, ColoursGroup,  SharingGroup};

bool Holds(const Bytes& notices, std::uint8_t notice) { return std::ranges::find(notices, notice) != notices.end(); }

}

bool Journal::CanTrackMilestones() const { return game_.GetOptions().CheckMilestones() == OptionStatus::Allowed; }

std::vector<Milestone> Journal::AddReached() {
    std::vector<Milestone> reached;
    for (std::size_t index = 0; index < MilestoneGroupCount; ++index)
        for (auto milestone : GetGroup(MilestoneGroupKind(index)).Codes())
            if (IsUndiscovered(milestone) && !MilestoneTable::IsLocked(milestone, tally_)) reached.push_back(milestone);
    for (auto milestone : reached) AddDiscovered(milestone);
    return reached;
}

void Journal::Start() {
    if (CanTrackMilestones()) (void)AddReached();
}

void Journal::Refresh() {
    if (!CanTrackMilestones()) return;
    constexpr Message<Text> notice{"Help.MilestoneReached"};
    for (auto milestone : AddReached())
        Context().Resolve<IUiService>().ShowNotice(notice(MilestoneTable::MilestoneName(milestone, Context()), Context()));

    achievementNames_.clear();
    for (std::size_t index = 0; index < MilestoneGroupCount; ++index) {
        const auto group = GetGroup(MilestoneGroupKind(index));
        if (!group.HasUndiscovered()) achievementNames_.emplace_back(MilestoneTable::AchievementName(group.Kind()));
    }
    if (!achievementNames_.empty()) Context().Resolve<ISteamService>().UnlockAchievements(achievementNames_);
}

bool Journal::CanShowNotices() const { return game_.GetOptions().CheckNotices() == OptionStatus::Allowed; }

NoticeStatus Journal::TryMarkNotice(Notice notice) {
    if (!NoticePresenter::CanShow(notice, game_) || Holds(seenNotices_, std::uint8_t(notice))) return NoticeStatus::NotShown;
    seenNotices_.push_back(std::uint8_t(notice));
    NoticePresenter::Show(notice, Context());
    return NoticeStatus::Shown;
}

void Journal::SetSeenNotices(const Bytes& notices) {
    Bytes distinct;
    for (auto notice : notices)
        if (!Holds(distinct, notice)) distinct.push_back(notice);
    seenNotices_ = std::move(distinct);
}

std::int32_t Journal::TipCount() const {
    const auto count = std::int32_t(tipKeys_.size());
    const bool isAboutSharing = count > 0 && tipKeys_.back() == HelpKeys::WorkshopTip;
    return isAboutSharing && !IsSteamAvailable(Context()) ? count - 1 : count;
}

Text Journal::TipText(TipMode mode) {
    const auto count = TipCount();
    if (count == 0) return {};
    const auto index = mode == TipMode::InOrder ? tipIndex_ % count : engine::Random::Range(0, count);
    if (mode == TipMode::InOrder) tipIndex_ = (index + 1) % count;
    return index < 0 ? Text() : LocalizedText::Create(tipKeys_[std::size_t(index)], Context());
}

std::span<const HelpEntry> Journal::GetEntries(HelpPage page) {
    if (pageEntries_.empty()) BuildEntries();
    switch (page) {
        case HelpPage::Guide:
        case HelpPage::Videos:
        case HelpPage::Tips: return pageEntries_;
        case HelpPage::Milestones: return groupEntries_;
        default: return {};
    }
}

void Journal::BuildEntries() {
    if (auto videos = Context().Find<IVideoClipService>())
        for (auto& clip : videos->GetEntries()) pageEntries_.emplace_back(VideoEntry{clip}, game_);
    pageEntries_.emplace_back(TipEntry{TipMode::InOrder, TipInterval}, game_);
    for (auto group : ShownOrder) groupEntries_.emplace_back(GroupEntry{group}, game_);
}

void Journal::Clear() {
    discovered_.Clear();
    seenNotices_.clear();
}

Bytes Journal::ExportState() const {
    std::vector<std::int32_t> milestones;
    for (const auto& [milestone, nothing] : discovered_) milestones.push_back(std::int32_t(milestone));
    DataWriter writer(Context());
    writer.Fields(JournalVersion, Limited(seenNotices_, MaxStoredNotices), tipIndex_, Limited(milestones, MaxStoredMilestones));
    return writer.Finish();
}

void Journal::RestoreState(const Bytes& saved) {
    if (saved.empty()) return Clear();
    if (saved.front() > JournalVersion) return SkipWatch::NoteSkip();
    if (!RestoreOrSkip(Context(), typeid(*this), [&] { ReadState(saved); })) Clear();
}

void Journal::ReadState(const Bytes& saved) {
    DataReader reader(Context(), saved);
    const auto version = reader.ReadByte();
    SetSeenNotices(reader.ReadBytes(MaxStoredNotices));
    tipIndex_ = version >= FirstVersionWithTipIndex ? reader.ReadInt() : 0;
    discovered_.Clear();
    if (version < FirstVersionWithMilestones) return;
    for (auto code : reader.ReadIntArray(MaxStoredMilestones)) AddDiscovered(Milestone(code));
}

}
