#pragma once
#include "creatures/prefabs/PrefabRegistry.h"
#include "creatures/walkers/WalkerAsset.h"
#include "creatures/walkers/WalkerEntry.h"
#include "engine/math/Shapes.h"

namespace game {

class LeggedWalker;
struct ScenePose;

/// The kinds of walker, and where one can be put down. There is one in the scene; `WalkerStock::AddToScene` puts it there.
/// To spawn one, also include `LeggedWalker.h`.
class WalkerRegistry : public PrefabRegistry<WalkerRegistry, WalkerEntry, WalkerAsset, LeggedWalker> {
public:
    engine::LayerMask clawProbeMask;    ///< what the claws stay above
    engine::LayerMask wallMask;         ///< upright faces on these layers are never climbed: the glass shares the ground's layer
    engine::LayerMask excludedLayers;   ///< no resting spot lies on these; `Awake` adds the walkers' own layer

    using PrefabRegistry::PrefabRegistry;

    /// Returns a random place on the ground in the bounds for a walker of that scale; nothing when 100 attempts find none.
    std::optional<ScenePose> FindRestingSpot(const engine::Bounds& bounds, float scale) const;
    /// The volume of a walker of that scale, which serves as its mass too.
    static float VolumeForLength(float length);

    void Awake() override;

private:
    friend PrefabRegistry;
    void SetUp(LeggedWalker& walker, const WalkerAsset& asset, const Handle& handle) const;
    /// Returns the highest ground under a walker's centre and rim; nothing if it is missing or excluded under one of them.
    std::optional<float> ProbeFootprint(const engine::Vector3& top, float radius, float depth) const;
};

}
