/*
 * Builds the scene in a fixed order: first the stock that the world looks for, then the world
 * itself, then what is attached to it or stands beside it. The services are only handed to the
 * bridge here.
 */
#include "scenes/game/GameScene.h"
#include "audio/stock/AudioStock.h"
#include "core/SceneInstance.h"
#include "creatures/fish/CreatureFactory.h"
#include "dives/stock/DiveStock.h"
#include "editing/EditingTools.h"
#include "engine/scene/World.h"
#include "scenes/catalogue/NamedAssetRegistry.h"
#include "scenes/catalogue/SceneCatalogue.h"
#include "scenes/game/WorldBridge.h"
#include "world/CreateWorld.h"
#include "world/dressing/stock/DressingStock.h"
#include "world/ground/stock/GroundStock.h"
#include "world/items/stock/ItemStock.h"
#include "world/walls/stock/WallStock.h"

namespace game {

Ref<WorldManager> CreateGameScene(ServiceContainer& services, RenderQuality quality) {
    // A second call returns the existing world before any stock is added, so nothing is doubled.
    // The quality passed with that call has no effect.
    if (auto world = SceneInstance<WorldManager>::Find()) return world;

    // The world keeps the stock that it finds.
    RenderStock::AddToScene(quality);
    GroundStock::AddToScene(quality);
    WallStock::AddToScene(quality);
    DressingStock::AddToScene(quality);
    ItemStock::AddToScene(quality);
    if (quality == RenderQuality::Full) AudioStock::AddToScene();
    // The editing tools and the dive stock below take this world as an argument, so they can't
    // move above this line.
    auto world = CreateWorld(New<WorldBridge>(services), New<CreatureFactory>());
    EditingTools::AddTo(*world);
    DiveStock::AddTo(*world, quality);
    AddCatalogueStock(quality);
    New<engine::GameObject>("Named assets")->AddComponent<NamedAssetRegistry>();
    return world;
}

}
