#include "state/progress/MilestoneGroup.h"
#include "state/progress/Journal.h"
#include <algorithm>

namespace game {

static std::vector<Milestone> Filtered(std::span<const Milestone> milestones, auto keeps) {
    std::vector<Milestone> kept;
    std::ranges::copy_if(milestones, std::back_inserter(kept), keeps);
    return kept;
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
