#pragma once
#include "engine/math/Vector.h"
#include <optional>

namespace game {

/// What a fish's brain asks of its body at one moment. Steering and animation know nothing else of the brain.
struct SwimIntent {
    engine::Vector3 heading;   ///< a unit vector
    float speed = 0;           ///< in the host's world scales a second; a fish reaches about 40 % of it
    float agility = 0;         ///< how hard it turns; usually equal to the speed

    bool directMotion = false;    ///< swims tail first
    bool ignoresFacing = false;   ///< moves along the heading at full speed, whichever way it faces
    bool followsTrail = true;     ///< the segments follow the path of the head
    bool allowsStuckCheck = true;
    bool pullsAlongHeading = false;   ///< for avoiding: moves along the heading, not half-way between heading and facing
    bool beatsTail = true;            ///< not while grazing, resting or visiting
    bool alignsSegments = true;       ///< not while clinging

    /// Where its back should point while it clings. Without a value it swims upright, or belly up.
    std::optional<engine::Vector3> up = {};

    /// From 0, shut, to 1. Without a value the fish breathes by itself.
    std::optional<float> mouthPulse = {};
    std::optional<float> gillPulse = {};

    bool operator==(const SwimIntent&) const = default;
};

}
