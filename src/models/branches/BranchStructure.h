#pragma once
#include "models/branches/BranchSegment.h"
#include <deque>

namespace game {

/// The segments of one tree. They fork upwards from the origin, and keep clear of each other and of the ground.
class BranchStructure {
public:
    /// Grows the root and at most `steps` generations after it.
    BranchStructure(const BranchSettings& settings, SubtractiveRandom& random, int steps);
    BranchStructure(const BranchStructure&) = delete;
    BranchStructure& operator=(const BranchStructure&) = delete;

    /// Generation by generation, the root first.
    const std::deque<BranchSegment>& Segments() const { return segments_; }

private:
    void TryGrow(BranchSegment& parent, const BranchSettings& settings, SubtractiveRandom& random);
    bool HasClearance(const BranchSegment& candidate) const;
    void Accept(BranchSegment& parent, const BranchSegment& child);

    std::deque<BranchSegment> segments_;   ///< a deque, because segments point at each other
    float clearanceSquared_;
};

}
