#include "creatures/swimmers/SpeciesRegistry.h"
#include "creatures/swimmers/FishBody.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Random.h"
#include "engine/view/SkinnedMeshRenderer.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

void SpeciesRegistry::Awake() {
    PrefabRegistry::Awake();
    GetGameObject().staysForNextScene = true;
}

void SpeciesRegistry::SetUp(FishBody& fish, const SpeciesAsset& asset, const Handle& handle) const { fish.Setup(asset, settings, handle); }

std::optional<ScenePose> SpeciesRegistry::FindFreePose(const Bounds& bounds, const FishBody& fish) const {
    constexpr int MaxAttempts = 100;
    const auto meshSize = fish.Skin().sharedMesh->bounds.Size();
    const auto size = meshSize * (fish.GetSize() / meshSize.z);
    for (int attempt = 0; attempt < MaxAttempts; ++attempt) {
        const auto rotation = Quaternion::Euler(0, Random::Range(0.f, 360.f), 0);
        Vector3 probes[] = {{}, {0, 0, -size.z}, {0, 0, -size.z / 2}, {size.x, 0, -size.z / 2}, {-size.x, 0, -size.z / 2}};
        Bounds footprint;
        for (auto& probe : probes) {
            probe = rotation * probe;
            footprint.Encapsulate(probe);
        }
        // The snout is not the footprint's centre. Without allowing for that, the tail could start inside the glass.
        auto centre = bounds.center - footprint.center;
        auto leeway = Vector3::Max(bounds.extents - footprint.extents, Vector3::zero);
        auto x = Random::Range(centre.x - leeway.x, centre.x + leeway.x);
        auto z = Random::Range(centre.z - leeway.z, centre.z + leeway.z);
        if (auto ground = ProbeGround({x, bounds.Max().y + 0.1f, z}, probes, bounds.Size().y))
            return ScenePose{{x, std::max(*ground, bounds.Min().y + 0.1f * bounds.Size().y) + size.y / 2, z}, rotation};
    }
    return {};
}

std::optional<float> SpeciesRegistry::ProbeGround(const Vector3& top, std::span<const Vector3> probes, float depth) const {
    auto highest = std::numeric_limits<float>::lowest();
    for (auto& probe : probes) {
        auto hit = Physics::Raycast({top + probe, Vector3::down}, depth, {settings.groundMask, QueryTriggerInteraction::Ignore});
        if (!hit) return {};
        highest = std::max(highest, hit->point.y);
    }
    return highest;
}

}
