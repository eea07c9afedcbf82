#include "creatures/CreatureStock.h"
#include "creatures/fish/Creature.h"
#include "dives/showcase/ShowcaseSceneHost.h"
#include "engine/graphics/GraphicsSystem.h"
#include "genome/species/SpeciesStock.h"
#include "player/demos/Demos.h"
#include "player/demos/aquarium/DemoTank.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/HostContents.h"
#include "world/manager/WorldManager.h"
#include <cstdio>

namespace game {

using namespace engine;

void PlayShowcaseDemo(ServiceContainer& /*services*/) {
    World::Current().drawMode = DrawMode::OnRequest;
    GraphicsSystem::Current().ResizeScreen(1280, 720);
    auto world = CreateDemoWorld();
    CreatureStock::AddToScene();
    SpeciesStock::AddToScene();
    // The stage covers the whole screen.
    world->GetCameraRig().GetCamera().SetEnabled(false);

    auto& stage = *ShowcaseSceneHost::Instance();
    for (auto picture : {"showcase.png", "showcase-next.png"}) {
        stage.Open();
        World::Current().RunFrames(250, DemoFrameSeconds);
        WriteDemoPicture(picture);
        auto& fish = stage.Contents().Creatures();
        std::printf("%zu times %s, %.0f cm long, in build/demos/%s.\n", fish.size(), As<Creature>(fish.front())->GetDesign()->name.c_str(),
                    fish.front()->GetSize(), picture);
        stage.Close();
    }
}

}
