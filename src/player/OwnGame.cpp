#include "player/OwnGame.h"
#include "core/ServiceContainer.h"
#include "engine/graphics/Window.h"
#include "engine/scene/World.h"
#include "engine/ui/canvas/Canvas.h"
#include "player/AppRoot.h"
#include "player/FrameLoop.h"
#include "scenes/options/SceneOptions.h"
#include "ui/kit/Box.h"

namespace game {

static constexpr auto ProgramTitle = "Fishkeeping";

/// Fills the window while the game is put together, which takes a while. The caller destroys the object.
static Ref<engine::GameObject> ShowLoadingScreen(engine::World& world, engine::Window& window) {
    auto object = New<engine::GameObject>("Loading");
    object->AddComponent<engine::RectTransform>();
    object->AddComponent<engine::Canvas>();
    auto ground = Box(*object).Row({.packing = 0.5f});
    ground.Rect().Stretch();
    ground.Surface(Style::Ground);
    ground.Label(TextLook::Display, ProgramTitle);
    window.PollEvents();
    world.RunFrame(0);
    window.Present();
    return object;
}

void PlayOwnGame() {
    ServiceContainer services;   // outlives the world: everybody keeps a plain reference to it
    engine::World world(engine::Application::OfTheUser());
    engine::Window window(ProgramTitle);
    auto loadingScreen = ShowLoadingScreen(world, window);
    auto root = AppRoot::Create(services, StartUp::Welcome, GameContent::Scene, Interface::Screens);
    FitDrawingToDevice();
    services.Resolve<SceneOptions>().SuitFirstStart();
    engine::Object::Destroy(loadingScreen);
    RunFrameLoop(window, [&] { return root->TrySaveToQuit(); });
}

}
