#pragma once
#include "engine/effects/ParticleSystem.h"

namespace game {

class GroundMaterial;

enum class GroundSource : std::uint8_t { First, Second };

/// The clouds that rise where something stirs the ground: one particle system for each of its two materials.
class GroundDust : public engine::Component {
public:
    /// Takes colours, lifetimes and speeds from the materials. One without dust raises none.
    void SetupParticles(const GroundMaterial& first, const GroundMaterial& second);
    /// Raises one cloud, unless it would be too small to see. Its size grows with `strength` and with the root of `amount`.
    void EmitParticle(const engine::Vector3& position, GroundSource source, float strength, float amount);
    /// Hiding removes the clouds.
    void SetParticlesHidden(bool hidden);
    void PauseParticles(bool paused);

    static engine::MinMax<float> GetParticleLifetime(const GroundMaterial& material);
    static engine::MinMax<float> GetParticleSpeed(const GroundMaterial& material);
    const engine::ParticleSystem& GetSystem(GroundSource source) const { return *emitters_[std::size_t(source)].system; }

    void Awake() override;

private:
    struct Emitter {
        Ref<engine::ParticleSystem> system;
        bool isOn = false;

        void ApplyParticleSettings(const GroundMaterial& material);
    };

    std::array<Emitter, 2> emitters_;
};

}
