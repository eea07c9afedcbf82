#include "world/hosts/SuspendedParticles.h"
#include "engine/scene/Random.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/MeshRenderer.h"
#include "rendering/ShaderNames.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include <numeric>

namespace game {

using namespace engine;

namespace {

constexpr float ParticlesPerUnitVolume = 0.005f;

/// The third texture coordinate is the phase of a speck's drift.
Ref<Mesh> ScatterSpecks(const SceneHost& host) {
    std::vector<Vector3> vertices;
    std::vector<Vector3> uvs;
    std::vector<Color> colours;
    for (auto left = Mathf::CeilToInt(host.GetVolume() * ParticlesPerUnitVolume); left > 0; --left) {
        auto position = host.RandomPoint();
        auto rotation = Random::Rotation();
        auto phase = Random::Value() * 2 * Mathf::PI;
        auto halfSize = Random::Range(0.5f, 2.0f) * 0.033f;
        auto grey = Random::Range(0.8f, 1.0f);
        auto opacity = Random::Range(0.3f, 0.66f);
        auto isFlake = Random::Value() > 0.5f;

        for (auto corner : {Vector3(-1, -1), Vector3(1, 1), Vector3(-1, 1)}) vertices.push_back(position + rotation * (corner * halfSize));
        uvs.insert(uvs.end(), {{0, 0, phase}, {1, 0, phase}, isFlake ? Vector3(0, 1, phase) : Vector3(1, 0, phase)});
        colours.insert(colours.end(), 3, {grey, grey, grey, opacity});
    }
    std::vector<std::int32_t> indices(vertices.size());
    std::iota(indices.begin(), indices.end(), 0);

    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetUVs(0, uvs);
    mesh->SetColors(colours);
    mesh->SetTriangles(indices);
    return mesh;
}

}

void SuspendedParticles::BuildSuspendedParticles(const SceneHost& host) {
    EnsureSuspendedParticleObject(host.GetWorld().Layers().itemRenderLayer);
    ReleaseSuspendedParticles();
    particleFilter_->sharedMesh = ScatterSpecks(host);
}

void SuspendedParticles::ReleaseSuspendedParticles() {
    if (particleFilter_) Destroy(std::exchange(particleFilter_->sharedMesh, {}));
}

void SuspendedParticles::SetSuspendedParticlesHidden(bool hidden) {
    if (Alive(particleObject_)) particleObject_->SetActive(!hidden);
}

void SuspendedParticles::OnDestroy() {
    ReleaseSuspendedParticles();
    Destroy(material_);
}

void SuspendedParticles::EnsureSuspendedParticleObject(int layer) {
    if (Alive(particleObject_)) return;
    particleObject_ = New<GameObject>("Suspended particles", &GetTransform());
    particleObject_->SetLayer(layer);
    particleObject_->isStatic = true;
    particleFilter_ = particleObject_->AddComponent<MeshFilter>();
    if (!material_) material_ = New<Material>(Shader::Find(Shaders::SuspendedParticles));

    auto renderer = particleObject_->AddComponent<MeshRenderer>();
    renderer->shadowCastingMode = ShadowCastingMode::Off;
    renderer->receiveShadows = false;
    renderer->SetSharedMaterial(material_);
}

}
