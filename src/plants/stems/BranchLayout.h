#pragma once
#include "plants/stems/StemNode.h"
#include <vector>

namespace game {

class PlantSettings;
class SeededRandom;

/// The nodes of one branch, from where it starts to its tip. There are two at least, and their segments are numbered in a row.
using Branch = std::vector<StemNode>;

/// Where the nodes of a branching plant lie, while all its branches still run straight along -x.
struct BranchLayout {
    std::vector<Branch> branches;   ///< the main stem first
    int segmentCount = 0;           ///< one for each node that is no tip
    int maxDepth = 0;               ///< one more than the depth of the deepest node

    /// Throws `ArgumentError` for a spacing with which a branch would never reach its length.
    static BranchLayout GrowBranches(const PlantSettings& settings, float length, SeededRandom& random);
    int NodeCount() const { return segmentCount + int(branches.size()); }

private:
    /// `length` counts from the plant's base, so a branch that starts higher up has fewer nodes.
    void GrowBranch(const PlantSettings& settings, float length, StemNode from);
};

}
