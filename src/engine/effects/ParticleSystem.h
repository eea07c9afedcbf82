#pragma once
#include "engine/effects/EffectSystem.h"
#include "engine/effects/ParticleMesh.h"
#include "engine/effects/ParticleSettings.h"
#include "engine/math/Shapes.h"
#include "engine/view/Renderer.h"

namespace engine {

/// Emits particles along its transform's z axis, moves them in game time, and draws them as squares that face the camera.
/// Particles live in world space and don't follow the transform. They are removed when the component stops running.
/// A particle with a value that isn't finite, or without lifetime, is not emitted.
class ParticleSystem : public Renderer, public ParticleSettings, private IEffect {
public:
    // These three also reach the systems on the descendants.
    void Play() { SetStateWithChildren(State::Playing); }
    /// Freezes the particles.
    void Pause() { SetStateWithChildren(State::Paused); }
    /// Ends the emission; the particles live on.
    void Stop() { SetStateWithChildren(State::Stopped); }
    bool IsPlaying() const { return state_ == State::Playing; }

    /// Emits particles now, playing or not, as far as `maxParticles` allows.
    void Emit(const EmitParams& parameters, int count = 1);
    /// Replaces the particles by those that `seconds` of emission leave. Sends no collision messages, and neither plays nor pauses.
    void Simulate(float seconds);
    /// Creates a root object with this one's name, layer and pose, and a system with these settings and materials.
    Ref<ParticleSystem> Duplicate() const;

    /// Oldest first.
    std::span<const Particle> Particles() const { return particles_; }
    /// Fills the list with the hits of the latest frame on `other`, the object that `OnParticleCollision` was given.
    void GetCollisionEvents(const GameObject& other, std::vector<ParticleCollisionEvent>& events) const;

    Bounds WorldBounds() const override { return bounds_; }
    RenderGeometry GeometryFor(const Camera& camera) override;
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    enum class State : std::uint8_t { Stopped, Playing, Paused };

    void Advance(const Clock& clock) override;
    void SetStateWithChildren(State state);
    std::optional<Plane> CollisionPlane() const;
    /// Returns false when the particle's life has ended. Records a hit on the plane.
    bool Move(Particle& particle, float seconds, const std::optional<Plane>& plane);
    /// Emits what is due after `seconds`; each particle has moved since its own moment of birth.
    void EmitOverTime(float seconds, const std::optional<Plane>& plane);
    Matrix4x4 ShapeToWorld() const;
    Particle NewParticle(const Matrix4x4& shapeToWorld);
    bool HasRoom() const { return std::ssize(particles_) < main.maxParticles; }
    void UpdateBounds();

    std::vector<Particle> particles_;
    std::vector<ParticleCollisionEvent> hits_;
    ParticleMesh mesh_;
    Bounds bounds_;
    std::uint64_t randomState_ = EffectSystem::Current().NextSeed();
    double dueParticles_ = 0;      ///< the fraction of a particle that earlier frames have left
    std::optional<State> state_;   ///< empty until `Awake` or the first command
};

}
