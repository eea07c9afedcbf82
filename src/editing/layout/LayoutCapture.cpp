#include "editing/layout/LayoutGrid.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/physics/TerrainCollider.h"
#include "world/hosts/PlacementSceneHost.h"
#include "world/items/ModelObject.h"
#include "world/items/RiggedModelObject.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

static constexpr std::size_t MaxCollidersInCell = 10;

static std::uint8_t FlagsOf(const Ref<Collider>& collider) {
    if (As<TerrainCollider>(collider)) return 0;
    // Only stems and leaves are made of boxes and capsules.
    if (!As<MeshCollider>(collider) && !As<SphereCollider>(collider)) return LayoutFlags::Plant;

    auto& object = collider->GetGameObject();
    if (auto model = object.GetComponentInParent<ModelObject>()) return LayoutGrid::MapItemFlags(model->GetGroups());
    auto clump = object.GetComponentInParent<RiggedModelObject>();
    return clump ? LayoutGrid::MapItemFlags(clump->GetGroups()) : 0;
}

std::optional<LayoutGrid> LayoutGrid::Capture() {
    auto world = WorldManager::Instance();
    auto host = As<PlacementSceneHost>(world->CurrentHost());
    if (!Alive(host) || world->IsDefaultHost(*host)) return {};

    const QueryFilter items{.layers = LayerMask::Of({world->Layers().itemLayer, world->Layers().plantLayer}),
                            .triggers = QueryTriggerInteraction::Ignore};
    std::array<Ref<Collider>, MaxCollidersInCell> found;
    LayoutGrid grid(host->GetVolumeBounds(), CapturedCellSize);
    grid.ForEachCell([&](const Cell& cell) {
        const int count = Physics::OverlapBoxNonAlloc({grid.CentreOf(cell), CapturedCellSize * 0.5f, Quaternion::identity}, found, items);
        for (auto& collider : std::span(found).first(std::size_t(count))) grid.At(cell) |= FlagsOf(collider);
    });
    grid.Dilate();
    return grid;
}

}
