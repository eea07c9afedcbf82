#pragma once
#include "engine/math/Quaternion.h"
#include <variant>

namespace engine {

struct SphereVolume {
    Vector3 center;
    float radius = 0;
    bool operator==(const SphereVolume&) const = default;
};

struct BoxVolume {
    Vector3 center;
    Vector3 halfExtents;
    Quaternion orientation;
    bool operator==(const BoxVolume&) const = default;
};

/// `start` and `end` are the centres of the two caps.
struct CapsuleVolume {
    Vector3 start;
    Vector3 end;
    float radius = 0;
    bool operator==(const CapsuleVolume&) const = default;
};

/// The region of an overlap query, in world space.
using QueryVolume = std::variant<SphereVolume, BoxVolume, CapsuleVolume>;

}
