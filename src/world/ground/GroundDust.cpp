/*
 * Raises dust in single clouds instead of a steady stream. `Awake` builds both particle systems
 * around one shared material, and must run before any method that touches them, since none checks
 * for a missing system. `SetupParticles` then switches each emitter on or off by its material, and
 * until it has run `EmitParticle` raises nothing.
 */
#include "world/ground/GroundDust.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Random.h"
#include "rendering/ShaderNames.h"
#include "world/ground/GroundMaterial.h"
#include "world/manager/WorldLayers.h"

namespace game {

using namespace engine;

namespace {

constexpr float MinCloudSize = 1;
constexpr float MaxCloudSize = 5;

Ref<ParticleSystem> CreateSystem(Transform& parent, const Ref<Material>& material) {
    auto object = New<GameObject>("Ground dust", &parent);
    // Mirrors and the depth map from above don't see this layer, so a cloud casts no square shadow.
    object->SetLayer(WorldLayers::SharedLayer);
    object->GetTransform().SetEulerAngles({-90, 0, 0});
    auto system = object->AddComponent<ParticleSystem>();
    system->SetSharedMaterial(material);
    // Nothing flows by itself: clouds come from `Emit` alone.
    system->emission.rateOverTime = 0;
    system->shape.angle = 50;
    system->main.fadeOut = 0.8f;
    system->main.maxParticles = 200;
    return system;
}

}

void GroundDust::Awake() {
    auto material = New<Material>(Shader::Find(Shaders::Dust));
    for (auto& emitter : emitters_) emitter.system = CreateSystem(GetTransform(), material);
}

void GroundDust::SetupParticles(const GroundMaterial& first, const GroundMaterial& second) {
    emitters_[0].ApplyParticleSettings(first);
    emitters_[1].ApplyParticleSettings(second);
}

void GroundDust::Emitter::ApplyParticleSettings(const GroundMaterial& material) {
    isOn = material.dustAmount > 0;
    // The system keeps its former colours and speeds, which don't matter while `EmitParticle`
    // skips it.
    if (!isOn) return;
    system->main.startColor = {material.firstDustColour, material.secondDustColour};
    system->main.startLifetime = GetParticleLifetime(material);
    system->main.startSpeed = GetParticleSpeed(material);
}

MinMax<float> GroundDust::GetParticleLifetime(const GroundMaterial& material) {
    return {Mathf::Lerp(0.5f, 0.8f, material.dustAmount), Mathf::Lerp(1.2f, 1.6f, material.dustAmount)};
}

MinMax<float> GroundDust::GetParticleSpeed(const GroundMaterial& material) {
    // Dustier ground gives slower clouds, and by `GetParticleLifetime` longer-lived ones: at 0.5
    // the speed lies between 0.7 and 1.05.
    return {Mathf::Lerp(0.8f, 0.6f, material.dustAmount), Mathf::Lerp(1.2f, 0.9f, material.dustAmount)};
}

void GroundDust::EmitParticle(const Vector3& position, GroundSource source, float strength, float amount) {
    // With strength 4 and amount 0.25 sizes run from 0.6 to 1.2, so about a third of the calls
    // exceed `MinCloudSize`. The number is drawn even for an emitter that is off, which moves
    // `Random` on.
    auto size = std::min(Random::Range(0.3f, 0.6f) * strength * std::sqrt(amount), MaxCloudSize);
    auto& emitter = emitters_[std::size_t(source)];
    if (size > MinCloudSize && emitter.isOn) emitter.system->Emit({.position = position, .startSize = size});
}

void GroundDust::SetParticlesHidden(bool hidden) {
    for (auto& emitter : emitters_) emitter.system->GetGameObject().SetActive(!hidden);
}

void GroundDust::PauseParticles(bool paused) {
    for (auto& emitter : emitters_) {
        if (paused) emitter.system->Pause();
        else emitter.system->Play();
    }
}

}
