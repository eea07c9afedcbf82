/*
 * Grows a tree breadth first: segments are visited in the order they were accepted, and each below
 * the step limit may get one or two children. A child is kept only when it stays above the ground
 * and clear of the segments accepted before.
 */
#include "models/branches/BranchStructure.h"

namespace game {

BranchStructure::BranchStructure(const BranchSettings& settings, SubtractiveRandom& random, int steps)
    : clearanceSquared_(settings.clearance * settings.clearance) {
    segments_.emplace_back(nullptr, 0.0f, 1.0f, settings, random);
    for (std::size_t next = 0; next < segments_.size() && segments_[next].depth < steps; ++next) TryGrow(segments_[next], settings, random);
}

void BranchStructure::TryGrow(BranchSegment& parent, const BranchSettings& settings, SubtractiveRandom& random) {
    auto drawChild = [&](float minTurn, float maxTurn) {
        auto angle = parent.angle + DrawInHundredths(random, minTurn, maxTurn);
        return BranchSegment(&parent, angle, parent.chance * settings.chanceFactor, settings, random);
    };
    // The second child is drawn even when the first is refused: the shape of every later branch depends on those draws.
    auto first = drawChild(settings.minAngle, settings.maxAngle * 0.5f);
    std::optional<BranchSegment> second;
    if (random.NextDouble() < parent.chance) second = drawChild(settings.minAngle * 0.5f, settings.maxAngle);

    if (!HasClearance(first)) return;
    // Decided before the first child is accepted: once in `segments_`, it would refuse its
    // sibling, since the two share their start and so have a distance of 0.
    bool forks = second && first.EndDistanceSquaredTo(*second) > clearanceSquared_ && HasClearance(*second);
    Accept(parent, first);
    if (forks) Accept(parent, *second);
}

bool BranchStructure::HasClearance(const BranchSegment& candidate) const {
    if (candidate.line.Min().y < 0) return false;
    return std::ranges::none_of(segments_, [&](const BranchSegment& other) {
        // The parent is left out because the candidate starts at its end.
        return &other != candidate.parent && candidate.DistanceSquaredTo(other) <= clearanceSquared_;
    });
}

void BranchStructure::Accept(BranchSegment& parent, const BranchSegment& child) {
    // Segments point to their parents and children, so `segments_` must keep its elements in place
    // as it grows.
    auto& accepted = segments_.emplace_back(child);
    accepted.index = int(segments_.size()) - 1;
    parent.children.push_back(&accepted);
}

}
