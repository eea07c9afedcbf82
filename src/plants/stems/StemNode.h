#pragma once

namespace game {

/// One node of a branch. The default is the base of a plant.
struct StemNode {
    static constexpr int None = -1;

    int id = 0;           ///< the segment that starts here; `None` at a tip
    int parent = None;    ///< the segment to which that one is joined
    float position = 0;   ///< x: 0 at the plant's base, and negative towards the tips
    int depth = 0;        ///< nodes from the plant's base

    bool operator==(const StemNode&) const = default;
};

}
