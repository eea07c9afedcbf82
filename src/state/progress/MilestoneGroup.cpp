#include "state/progress/MilestoneGroup.h"
#include "api/ISteamService.h"
#include "core/texts/LocalizedText.h"
#include "state/progress/Journal.h"
#include <algorithm>

namespace game {

static std::vector<Milestone> Filtered(std::span<const Milestone> milestones, auto keeps) {
    std::vector<Milestone> kept;
    std::ranges::copy_if(milestones, std::back_inserter(kept), keeps);
    return kept;
}

std::span<const Milestone> MilestoneGroup::Codes() const {
    const auto all = MilestoneTable::GroupCodes(kind_);
    if (IsSteamAvailable(journal_.Context())) return all;
    return all.subspan(std::size_t(std::ranges::count_if(all, MilestoneTable::NeedsSteam)));   // they come first
}

Text MilestoneGroup::GetTitle() const {
    const bool isWithoutSharing = kind_ == MilestoneGroupKind::SharingGroup && !IsSteamAvailable(journal_.Context());
    if (isWithoutSharing) return LocalizedText::Create("Help.PauseGroup", journal_.Context());
    return MilestoneTable::GroupTitle(kind_, journal_.Context());
}

std::vector<Milestone> MilestoneGroup::Discovered() const {
    return Filtered(Codes(), [&](Milestone milestone) { return !journal_.IsUndiscovered(milestone); });
}

std::vector<Milestone> MilestoneGroup::Undiscovered() const {
    return Filtered(Codes(), [&](Milestone milestone) { return journal_.IsUndiscovered(milestone); });
}

bool MilestoneGroup::HasUndiscovered() const {
    return std::ranges::any_of(Codes(), [&](Milestone milestone) { return journal_.IsUndiscovered(milestone); });
}

}
