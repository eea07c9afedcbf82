#pragma once
#include "creatures/prefabs/PrefabRegistry.h"
#include "creatures/swimmers/SpeciesAsset.h"
#include "creatures/swimmers/SwimmerEntry.h"

namespace game {

class FishBody;
struct ScenePose;

/// The kinds of prepared swimmer, and where one can be put down. There is one in the scene; `SwimmerStock::AddToScene` puts it there.
/// To spawn one, also include `FishBody.h`.
class SpeciesRegistry : public PrefabRegistry<SpeciesRegistry, SwimmerEntry, SpeciesAsset, FishBody> {
public:
    using PrefabRegistry::PrefabRegistry;

    /// Returns a random level pose in the bounds, just above the ground; nothing when 100 attempts find none.
    std::optional<ScenePose> FindFreePose(const engine::Bounds& bounds, const FishBody& fish) const;

    void Awake() override;

private:
    friend PrefabRegistry;
    void SetUp(FishBody& fish, const SpeciesAsset& asset, const Handle& handle) const;
    /// Returns the highest ground under the probes; nothing if it is missing under one of them.
    std::optional<float> ProbeGround(const engine::Vector3& top, std::span<const engine::Vector3> probes, float depth) const;
};

}
