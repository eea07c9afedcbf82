/*
 * Builds a mesh for each requested school and puts it on a new child object with its own mover.
 * The list of movers serves to pause or remove all schools together.
 */
#include "dives/shoals/ShoalSpawner.h"
#include "core/EngineObjects.h"
#include "core/SceneInstance.h"
#include "dives/shoals/ShoalMover.h"
#include "engine/scene/World.h"

namespace game {

using namespace engine;

ShoalSpawner::ShoalSpawner(ShoalTemplate fish) : fish_(std::move(fish)) {}

ShoalSpawner::~ShoalSpawner() = default;

Ref<ShoalSpawner> ShoalSpawner::Instance() { return SceneInstance<ShoalSpawner>::Require(); }

void ShoalSpawner::Spawn(const ShoalSettings& settings, Bounds region, float margin) {
    auto shoal = BuildShoalMesh(*fish_.mesh, fish_.modelAxis, settings);
    // A school taller than the region lowers its path: half heights of 8 and 5 move the centre
    // down by 3.
    region.center.y -= std::max(shoal.localBounds.extents.y - region.extents.y, 0.0f);
    auto object = New<GameObject>("Shoal " + std::to_string(shoals_.size()), &GetTransform());
    object->SetLayer(fish_.layer);
    shoals_.emplace_back(object->AddComponent<ShoalMover>())->Init(shoal, *fish_.material, settings, region, margin);
}

void ShoalSpawner::SetPaused(bool paused) {
    for (auto& shoal : shoals_) shoal->SetPaused(paused);
}

void ShoalSpawner::Clear() {
    // The list is emptied first, and schools that were already destroyed are skipped.
    for (auto& shoal : std::exchange(shoals_, {}))
        if (Alive(shoal)) EngineObjects::DeactivateAndDestroy(&shoal->GetGameObject());
}

}
