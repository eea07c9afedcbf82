#pragma once
#include "creatures/free/CreatureRoot.h"
#include "creatures/prefabs/PrefabRegistry.h"
#include "engine/math/Shapes.h"

namespace game {

class SceneHost;

/// The kinds of free swimmer, and the world that they share. There is one in the scene; `FreeSwimmerStock::AddToScene` puts it there.
class CreatureWorld : public PrefabRegistry<CreatureWorld, CreatureProfile, SpeciesAsset, CreatureRoot> {
public:
    float scalePercent = 100;   ///< 100 shows a metre as 100 units
    /// Where they swim. A creature keeps the bounds that it has started with.
    engine::Bounds swimBounds{.center = {}, .extents = {500, 500, 500}};

    using PrefabRegistry::PrefabRegistry;

    /// Spawns a creature like `SpawnAsync`. It passes through the boundary of the host if that is a dive site.
    /// Without a host, this holds for the one that is shown.
    void Spawn(const Ref<CreatureProfile>& profile, const Ref<SceneHost>& host, SpawnCallback onSpawned);

    void Awake() override;

private:
    friend PrefabRegistry;
    void SetUp(CreatureRoot& creature, const SpeciesAsset& asset, const Handle& handle) { creature.Setup(asset, *this, handle); }
};

}
