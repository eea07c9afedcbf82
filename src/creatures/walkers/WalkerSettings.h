#pragma once
#include "engine/math/Quaternion.h"
#include <array>

namespace game {

/// A walker faces +z. Its first side is the left one, towards -x.
enum class WalkerSide : std::uint8_t { First, Second };

enum class ArmPose : std::uint8_t { Rest, Feed, Pick, GestureStart, GestureEnd, Threat, Guard };
inline constexpr std::size_t ArmPoseCount = 7;

/// The local rotations of an arm's first four bones.
using ArmRotations = std::array<engine::Quaternion, 4>;

/// How a kind of walker stands and holds its limbs. Lengths are those of the unscaled model, rotations are local.
struct WalkerSettings {
    struct Side {
        std::array<ArmRotations, ArmPoseCount> armPoses;
        engine::Quaternion blendBoneRest;
        engine::Quaternion blendBoneRaised;
        engine::Quaternion clawClosed;
        engine::Quaternion clawOpen;
    };

    Side first;
    Side second;
    float bodyHeight = 0;    ///< of the body's origin above the ground
    float moveLift = 0;      ///< added to it while walking
    float stepHeight = 0;    ///< how high a foot is lifted
    float hipMinAngle = 0;   ///< degrees; negative lets the thigh point upwards

    const Side& Of(WalkerSide side) const { return side == WalkerSide::First ? first : second; }
    const ArmRotations& SelectPose(ArmPose pose, WalkerSide side) const { return Of(side).armPoses.at(std::size_t(pose)); }
};

}
