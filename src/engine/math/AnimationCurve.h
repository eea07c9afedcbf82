#pragma once
#include <vector>

namespace engine {

/// A value that changes with time: smooth between its keys, and constant before the first and behind the last.
struct AnimationCurve {
    struct Key {
        float time = 0;
        float value = 0;
        /// The slopes with which the curve arrives at the key and leaves it.
        float inTangent = 0;
        float outTangent = 0;
        bool operator==(const Key&) const = default;
    };

    std::vector<Key> keys;   ///< by rising time

    /// Returns 0 without keys.
    float Evaluate(float time) const;
};

}
