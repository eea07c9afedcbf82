#include "creatures/walkers/WalkerRegistry.h"
#include "creatures/walkers/LeggedWalker.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Random.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

void WalkerRegistry::Awake() {
    PrefabRegistry::Awake();
    excludedLayers = excludedLayers | LayerMask::Of({settings.colliderLayer});
}

void WalkerRegistry::SetUp(LeggedWalker& walker, const WalkerAsset& asset, const Handle& handle) const {
    walker.Init(*this, asset, handle);
}

float WalkerRegistry::VolumeForLength(float length) {
    auto radius = length * 0.5f;
    return radius * radius * radius * 2.0941856f * 10;
}

std::optional<ScenePose> WalkerRegistry::FindRestingSpot(const Bounds& bounds, float scale) const {
    constexpr int MaxAttempts = 100;
    auto rotation = Quaternion::Euler(0, Random::Range(0.f, 360.f), 0);
    auto high = bounds.center + bounds.extents;
    auto size = bounds.Size();
    for (int attempt = 0; attempt < MaxAttempts; ++attempt) {
        auto x = high.x - scale - Random::Value() * (size.x - 2 * scale);
        auto z = high.z - scale - Random::Value() * (size.z - 2 * scale);
        if (auto ground = ProbeFootprint({x, high.y, z}, scale / 2, size.y)) return ScenePose{{x, *ground + scale / 2, z}, rotation};
    }
    return {};
}

std::optional<float> WalkerRegistry::ProbeFootprint(const Vector3& top, float radius, float depth) const {
    auto highest = std::numeric_limits<float>::lowest();
    for (auto offset : {Vector3::zero, Vector3::right, Vector3::left, Vector3::forward, Vector3::back}) {
        auto hit = Physics::Raycast({top + offset * radius, Vector3::down}, depth, {settings.groundMask, QueryTriggerInteraction::Ignore});
        if (!hit || excludedLayers.Contains(hit->collider->GetGameObject().Layer())) return {};
        highest = std::max(highest, hit->point.y);
    }
    return highest;
}

}
