#pragma once
#include "core/texts/IText.h"
#include "state/progress/Milestone.h"
#include <span>
#include <string_view>

namespace game {

class IGameState;
class ServiceContainer;
class TallySnapshot;

/// What each milestone asks for, and which group it belongs to. Unknown codes give empty lists and texts.
namespace MilestoneTable {
std::span<const Milestone> GroupCodes(MilestoneGroupKind group);
constexpr bool NeedsSteam(Milestone milestone) { return milestone <= Milestone::AddScreenshot; }
/// Returns true until the tally shows the milestone, and always for an unknown one.
bool IsLocked(Milestone milestone, const TallySnapshot& tally);
/// Returns whether the group is known and this kind of game has milestones.
bool CanTrack(MilestoneGroupKind group, const IGameState& game);

Text MilestoneName(Milestone milestone, ServiceContainer& context);
Text GroupTitle(MilestoneGroupKind group, ServiceContainer& context);
/// The name under which Steam knows the group's achievement.
std::string_view AchievementName(MilestoneGroupKind group);
}

}
