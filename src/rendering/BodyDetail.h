#pragma once
#include <cstdint>

namespace game {

/// How finely a fish is meshed: one row of the render profile. Sizes are fish lengths in centimetres.
struct BodyDetail {
    struct EdgeCounts {
        std::int32_t first = 0;
        std::int32_t second = 0;
        std::int32_t third = 0;
        bool operator==(const EdgeCounts&) const = default;
    };
    struct CountPair {
        std::int32_t first = 0;
        std::int32_t second = 0;
        bool operator==(const CountPair&) const = default;
    };

    std::int32_t baseRings = 0;
    float ringsPerSize = 0;
    bool includeGills = false;
    bool includeEye = false;
    bool includeMouth = false;

    bool operator==(const BodyDetail&) const = default;

    /// Returns the number of rings for a fish of that size.
    std::int32_t Evaluate(float size) const;
    /// Returns point counts for a long edge and two of half its length. Sizes above 20 count as 20.
    EdgeCounts EvaluateEdges(float size) const;
    /// Returns two counts, of which the second grows twice as fast with the size. Sizes above 20 count as 20.
    CountPair EvaluatePair(float size) const;
};

}
