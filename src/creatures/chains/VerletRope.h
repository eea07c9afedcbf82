#pragma once
#include "creatures/fins/RigLink.h"
#include "engine/scene/Component.h"
#include <deque>

namespace game {

/// Free particles, and links that keep them at their distances. Particles keep their addresses.
class VerletSystem {
public:
    VerletParticle& AddParticle(const engine::Vector3& position, float damping) { return particles_.emplace_back(position, damping); }
    /// Links are solved in the order in which they were added.
    void AddLink(const RigLink& link) { links_.push_back(link); }
    const std::deque<VerletParticle>& Particles() const { return particles_; }

    void UpdateParticles();
    void SolveLinks() const;
    void Step();

private:
    std::deque<VerletParticle> particles_;
    std::vector<RigLink> links_;
};

/// A rope of six particles whose first is pinned to the object.
class VerletRope : public engine::Component {
public:
    static constexpr int ParticleCount = 6;
    static constexpr float Spacing = 20;

    const VerletSystem& System() const { return system_; }
    void DrawGizmos() const;

    void Start() override;
    void Update() override;

private:
    VerletSystem system_;
    VerletParticle* pinned_ = nullptr;   ///< in the system
};

}
