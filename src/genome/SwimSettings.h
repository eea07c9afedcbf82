#pragma once
#include <cstdint>

namespace game {

/// How the chain of rigid bodies that carries a fish is jointed and beats.
struct SwimSettings {
    std::int32_t segmentCount = 6;   ///< at least 2
    float swingBudget = 180;         ///< degrees of sideways bend, shared out over the segments
    float twistLimit = 0;            ///< degrees at each joint
    float wiggleAmplitude = 15;      ///< degrees of the tail beat
    float stride = 0.5f;             ///< divides the fish's size where the beat's phase advances

    bool operator==(const SwimSettings&) const = default;
};

}
