#pragma once
#include <vector>

namespace game {

class SoundGroup;

/// The order in which a group plays its voices, as indices into its voice entries. Each voice has one turn in a cycle.
struct VariationCycle {
    std::vector<int> bag;          ///< still to be played in this cycle, the next one first
    std::vector<int> order;        ///< every index, in the order of the first cycle
    std::vector<int> remaining;    ///< not yet tried in this cycle: what a request falls back on
    std::vector<int> played;       ///< played in this cycle
    std::vector<int> candidates;   ///< scratch space of one request for a variation by name

    /// Starts the first cycle, shuffled if the group chooses at random.
    void Start(const SoundGroup& group, int voiceCount);
    /// Starts the next cycle, and counts it for a chained group. Allocates nothing.
    void Refill(SoundGroup& group);
    /// The new voice comes last in the present cycle.
    void AddIndex(int index);
    /// The later voices move up.
    void RemoveIndex(int index);
};

}
