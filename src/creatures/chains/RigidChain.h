#pragma once
#include "creatures/chains/ChainLink.h"
#include "engine/scene/Component.h"

namespace game {

/// The simplest jointed creature: a head and a row of links that float in the water, joined by balls.
class RigidChain : public engine::Component {
public:
    struct Settings {
        float start = 1;   ///< of the row along the z axis; the head is there too
        float end = 4;
        float totalMass = 5;
        int linkCount = 5;   ///< besides the head; at least 2
    };

    /// Call it once.
    void Build(const Settings& settings);
    /// From the head on.
    const std::vector<ChainLink>& Links() const { return links_; }

private:
    std::vector<ChainLink> links_;
};

/// Adds chains to the scene when it starts.
class RigidChainSpawner : public engine::Component {
public:
    int chainCount = 1;
    RigidChain::Settings settings;

    void Start() override;
};

/// Turns a body about its own upward axis, with a torque that follows the commands smoothly.
class TorqueDriver {
public:
    explicit TorqueDriver(Ref<engine::Rigidbody> body);

    /// Acts in the next step. The torque is an acceleration.
    void Apply(float torque);
    float Torque() const { return smoothedTorque_; }

private:
    Ref<engine::Rigidbody> body_;
    float smoothedTorque_ = 0;
};

}
