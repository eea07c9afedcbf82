#pragma once
#include "state/progress/MilestoneTable.h"
#include <vector>

namespace game {

class Journal;

/// A view of one group's milestones in a journal. It keeps no lists of its own, so it is never out of date.
class MilestoneGroup {
public:
    /// An unknown kind gives an empty group.
    MilestoneGroup(const Journal& journal, MilestoneGroupKind kind) : journal_(journal), kind_(kind) {}

    MilestoneGroupKind Kind() const { return kind_; }
    /// Without Steam, those that need it are left out.
    std::span<const Milestone> Codes() const;
    Text GetTitle() const;
    /// `Discovered` and `Undiscovered` keep the order of Codes.
    std::vector<Milestone> Discovered() const;
    std::vector<Milestone> Undiscovered() const;
    bool HasUndiscovered() const;

private:
    const Journal& journal_;
    MilestoneGroupKind kind_;
};

}
