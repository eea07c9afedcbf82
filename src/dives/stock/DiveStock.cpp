#include "dives/stock/DiveStock.h"
#include "dives/DiveCamera.h"
#include "dives/stock/DiveSites.h"
#include "dives/stock/ShoalFish.h"
#include "engine/scene/World.h"
#include "world/hosts/furnishing/stock/LayoutRows.h"
#include "world/manager/WorldManager.h"

namespace game::DiveStock {

using namespace engine;

namespace {

/// Leaves what takes a moment to build, even in a slow program.
void Thin(SceneSettings& site) {
    std::erase_if(site.rules, [](const PlacementRule& rule) { return rule.kind != PlacementKind::ScanTarget; });
    site.rules.resize(1);
    site.rules.front().count = 1;
    site.rules.push_back(LayoutRows::Standing({.what = {"Pebble"}, .count = 2, .scale = {0.004f, 0.008f}, .region = {.reach = 0.5f}}));
    site.groundPlacements.clear();
}

DiveSiteTemplateCatalog::Lists CreateLists(RenderQuality quality) {
    auto lists = CreateDiveSites();
    if (quality == RenderQuality::Full) return lists;
    for (auto& list : lists)
        for (auto& site : list.templates) Thin(*site);
    return lists;
}

}

void AddTo(WorldManager& world, RenderQuality quality) {
    world.SetDiver(DiveCamera::Create(world));
    auto object = New<GameObject>("Dive sites");
    object->AddComponent<DiveSiteTemplateCatalog>([quality] { return CreateLists(quality); });
    object->AddComponent<ShoalSpawner>(CreateShoalFish(world.Layers().creatureRenderLayer));
}

}
