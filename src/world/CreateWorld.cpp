#include "world/CreateWorld.h"
#include "engine/view/Light.h"
#include "rendering/stock/RenderStock.h"
#include "world/ICreatureFactory.h"
#include "world/WorldShell.h"
#include "world/cameras/CameraRig.h"
#include "world/dressing/stock/DressingStock.h"
#include "world/glass/GlassStock.h"
#include "world/ground/stock/GroundStock.h"
#include "world/items/stock/ItemStock.h"
#include "world/manager/WorldFog.h"
#include "world/rooms/stock/RoomStock.h"
#include "world/walls/stock/WallStock.h"

namespace game {

using namespace engine;

namespace {

Ref<CameraRig> CreateCameraRig() {
    auto object = New<GameObject>("Main camera");
    object->GetTransform().SetPosition({0, 0, -120});
    auto camera = object->AddComponent<Camera>();
    camera->meshTolerance = 0.75f;
    return object->AddComponent<CameraRig>(camera);
}

/// Shines from above and a little from the front, so that the side of a fish that faces the player is lit.
Ref<Light> CreateSceneLight() {
    auto object = New<GameObject>("Scene light");
    object->GetTransform().SetEulerAngles({68, 18, 0});
    return object->AddComponent<Light>();
}

}

Ref<WorldManager> CreateWorld(Ref<WorldShell> shell, Ref<ICreatureFactory> creatureFactory) {
    RenderStock::AddToScene();

    GroundStock::AddToScene();
    GlassStock::AddToScene();
    RoomStock::AddToScene();
    WallStock::AddToScene();
    DressingStock::AddToScene();
    ItemStock::AddToScene();

    ApplyVolumeBoundsToShaders(nullptr);
    return New<GameObject>("World")->AddComponent<WorldManager>(WorldScene{
        .shell = std::move(shell),
        .creatureFactory = std::move(creatureFactory),
        .cameraRig = CreateCameraRig(),
        .sceneLight = CreateSceneLight(),
        .assets = WorldAssets::Create(),
    });
}

}
