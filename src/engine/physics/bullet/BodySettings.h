#pragma once
#include "engine/physics/Rigidbody.h"
#include "engine/physics/bullet/Conversions.h"

namespace engine::bullet {

/// What the game has set on a `Rigidbody`, which describes the fields.
struct BodySettings {
    float mass = 1;
    float drag = 0;
    float angularDrag = 0.05f;
    float maxLinearVelocity = 1e6f;
    float maxAngularVelocity = 7;
    float maxDepenetrationVelocity = 10;
    float sleepThreshold = 0.005f;
    std::optional<Vector3> centerOfMass;
    Vector3 steadyAcceleration;
    LayerMask excludeLayers;
    RigidbodyInterpolation interpolation = RigidbodyInterpolation::None;
    bool useGravity = true;
    bool isKinematic = false;
    bool detectCollisions = true;
};

/// The sums of what was added to a body for its next step.
struct Loads {
    btVector3 force = Uniform(0);
    btVector3 acceleration = Uniform(0);
    btVector3 torque = Uniform(0);
    btVector3 angularAcceleration = Uniform(0);
};

}
