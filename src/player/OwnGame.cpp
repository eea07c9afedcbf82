#include "player/OwnGame.h"
#include "core/ServiceContainer.h"
#include "engine/graphics/Window.h"
#include "engine/scene/World.h"
#include "player/AppRoot.h"
#include "player/FrameLoop.h"

namespace game {

void PlayOwnGame() {
    ServiceContainer services;   // outlives the world: everybody keeps a plain reference to it
    engine::World world(engine::Application::OfTheUser());
    engine::Window window("Fish keeping");
    auto root = New<engine::GameObject>("Root")->AddComponent<AppRoot>(services, StartUp::Welcome, GameContent::Scene, Interface::Screens);
    root->Context();
    FitOptionsToSoftware();
    RunFrameLoop(window, [&] { return root->TrySaveToQuit(); });
}

}
