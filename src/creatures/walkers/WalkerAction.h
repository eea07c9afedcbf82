#pragma once
#include <cstdint>

namespace game {

enum class WalkerBehaviour : std::uint8_t {
    Idle,
    Walk,
    Forage,     ///< picks at the ground and feeds
    Gesture,    ///< a stroke of the arms
    Retreat,    ///< after meeting a heavier creature
    Threaten,   ///< after meeting a lighter one
};

enum class WalkerPose : std::uint8_t { Rest, Feed, Pick, Gesture, Threat, Guard };
enum class ArmChoice : std::uint8_t { Both, First, Second };

/// One stretch of a behaviour.
struct WalkerAction {
    WalkerBehaviour kind = WalkerBehaviour::Idle;
    WalkerPose pose = WalkerPose::Rest;
    ArmChoice arms = ArmChoice::Both;
    float timer = 0;   ///< the seconds that are left
    bool started = false;
};

}
