#pragma once
#include "engine/math/Vector.h"

namespace game {

/// How much of its usual turns a `RandomWalk` takes.
struct WalkTurns {
    float sideways = 1;
    float upwards = 1;   ///< of the room that is left above it
};

/// A direction that drifts at random, and never climbs or dives steeper than 0.8 radians by itself.
class RandomWalk {
public:
    using Vector3 = engine::Vector3;

    /// Advances the walk. Returns the next unit direction for something that moves along `direction`.
    Vector3 Next(const Vector3& direction, float seconds, const WalkTurns& turns = {});
    /// Goes on from this unit direction, however steep it is.
    void Aim(const Vector3& direction);
    /// Goes on from this unit direction, but no steeper than usual, and without a turn for that time.
    void Restart(const Vector3& direction, float seconds);

    /// Returns the way on for something that meets a surface: halfway towards its normal, or almost back when it comes head-on.
    static Vector3 TurnAside(const Vector3& direction, const Vector3& normal);

private:
    void Turn(const WalkTurns& turns);

    float yaw_ = 0;   ///< radians from +x towards +z
    float pitch_ = 0;
    float turnTimer_ = 0;
};

}
