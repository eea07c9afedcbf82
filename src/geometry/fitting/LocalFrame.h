#pragma once
#include "engine/math/Matrix4x4.h"

namespace game {

/// A right-angled frame in space: its z axis runs along `forward`, and its y axis towards `up`.
struct LocalFrame {
    engine::Vector3 origin;
    engine::Vector3 forward;   ///< of any length
    engine::Vector3 up;        ///< of any length and need not be at right angles to `forward`
    engine::Quaternion rotation;
    engine::Matrix4x4 localToWorld;
    engine::Matrix4x4 worldToLocal;

    LocalFrame(const engine::Vector3& origin, const engine::Vector3& forward, const engine::Vector3& up)
        : origin(origin),
          forward(forward),
          up(up),
          rotation(engine::Quaternion::LookRotation(forward, up)),
          localToWorld(engine::Matrix4x4::TRS(origin, rotation, engine::Vector3::one)),
          worldToLocal(localToWorld.Inverse()) {}

    /// Returns this frame turned about its z axis, in degrees.
    LocalFrame RotatedCopy(float angle) const { return {origin, forward, engine::Quaternion::AngleAxis(angle, forward) * up}; }
};

}
