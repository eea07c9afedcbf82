#include "creatures/chains/VerletRope.h"
#include "engine/view/DebugLines.h"

namespace game {

using namespace engine;

void VerletSystem::UpdateParticles() {
    for (auto& particle : particles_) particle.Update();
}

void VerletSystem::SolveLinks() const {
    for (auto& link : links_) link.Solve();
}

void VerletSystem::Step() {
    UpdateParticles();
    SolveLinks();
}

void VerletRope::Start() {
    constexpr float Damping = 0.9f;
    VerletParticle* previous = nullptr;
    for (int index = 0; index < ParticleCount; ++index) {
        auto& particle = system_.AddParticle({Spacing * float(index), 0, 0}, Damping);
        if (previous) system_.AddLink(RigLink(*previous, particle));
        else pinned_ = &particle;
        previous = &particle;
    }
}

void VerletRope::Update() {
    system_.Step();
    pinned_->position = GetTransform().Position();
}

void VerletRope::DrawGizmos() const {
    constexpr Color White{1, 1, 1};
    auto& particles = system_.Particles();
    for (std::size_t i = 0; i < particles.size(); ++i) {
        DebugLines::DrawSphere(particles[i].position, 10, White);
        if (i > 0) DebugLines::Draw({particles[i - 1].position, particles[i].position, White});
    }
}

}
