#pragma once
#include "engine/physics/PhysicsFixture.h"
#include <deque>

namespace engine {

/// A fish of length 10: a head and six segments, which it steers with forces alone. At first it faces along -x.
class Swimmer : public Component {
public:
    static constexpr float Length = 10;

    Ref<Rigidbody> head;
    std::vector<Ref<Rigidbody>> segments;
    Vector3 heading = Vector3::left;
    float speed = 0.06f;   ///< 0 to 1

    void Awake() override;
    void FixedUpdate() override;
    /// Replaces the path that the segments follow by the line of the body.
    void ResetTrail();

private:
    void FollowTrail(const Vector3& headPull, float stepLength);
    void Turn(float alignment, float stepLength);
    Vector3 AlongTrail(float distance) const;

    std::deque<Vector3> trail_;   ///< where the head has been, latest first
    float trailWeight_ = 0;
    float beatPhase_ = 0;
    float beatStrength_ = 0;
};

}
