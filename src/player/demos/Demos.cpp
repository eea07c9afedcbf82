/*
 * Plays demos in worlds of their own and writes pictures of them. Each demo has a home folder,
 * which is emptied before it begins. `Play` runs its one or two parts without a window, while
 * `ShowInWindow` builds its scene and runs it in real time. Both go through `RunInFreshWorld`,
 * which composes the services and turns a logged error into an exception.
 */
#include "player/demos/Demos.h"
#include "base/FileReplacement.h"
#include "base/FunctionRef.h"
#include "core/ServiceContainer.h"
#include "engine/assets/ImageConversion.h"
#include "engine/assets/RenderTexture.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/graphics/Window.h"
#include "engine/scene/World.h"
#include "player/AppRoot.h"
#include "player/FrameLoop.h"
#include "text/language/LanguageSettings.h"
#include <chrono>
#include <cstdio>
#include <ctime>

namespace game {

std::filesystem::path DemoFolder() { return engine::Application::FindAssets().parent_path() / "build" / "demos"; }

// Rounds to whole frames, so a time shorter than half a frame runs none.
void RunDemoFor(float seconds) {
    engine::World::Current().RunFrames(engine::Mathf::RoundToInt(seconds / DemoFrameSeconds), DemoFrameSeconds);
}

Ref<engine::Texture2D> DrawDemoPicture(float seconds) {
    using namespace engine;
    // Has to precede the frame it is meant for. The frame also moves the demo on by `seconds`.
    World::Current().RequestDrawnFrame();
    World::Current().RunFrame(seconds);

    auto& screen = *GraphicsSystem::Current().ScreenTexture();
    auto picture = New<Texture2D>(screen.Width(), screen.Height(), TextureFormat::RGB24);
    // Copies the pixels, so later frames don't change the picture.
    picture->ReadPixels(screen, {0, 0, screen.Width(), screen.Height()});
    return picture;
}

void WriteDemoPicture(std::string_view fileName, const engine::Texture2D& picture) {
    FileReplacement file(DemoFolder() / fileName);
    // If the encoding throws, `Commit` is not reached.
    file.Write(engine::ImageConversion::EncodeToPNG(picture));
    file.Commit();
}

// The temporary reference keeps the picture alive until the write has ended.
void WriteDemoPicture(std::string_view fileName) { WriteDemoPicture(fileName, *DrawDemoPicture()); }

static std::filesystem::path HomeOf(const Demo& demo) { return DemoFolder() / "homes" / demo.name; }

// Runs once per demo, not once per world, so the part after the restart finds what the first part
// saved.
static void Begin(const Demo& demo) {
    std::filesystem::remove_all(HomeOf(demo));
    std::filesystem::create_directories(HomeOf(demo));
    std::printf("%s\n", demo.title);
}

static void RunInFreshWorld(const Demo& demo, FunctionRef<void(ServiceContainer&)> run) {
    ServiceContainer services;   // outlives the world: everybody keeps a plain reference to it
    engine::World world(engine::Application::Below(HomeOf(demo)));
    AppRoot::Create(services, demo.startUp, demo.content, demo.interface);

    run(services);
    // Checked while the world still exists; it covers composing the services as well as the run.
    if (world.log.HadError()) throw InvalidOperationError("The demo \"" + std::string(demo.name) + "\" logged an error.");
}

void Play(const Demo& demo) {
    using WallClock = std::chrono::steady_clock;
    const auto began = WallClock::now();
    const auto cpuBefore = std::clock();
    Begin(demo);
    // Either part may be null and is then skipped. The first world is destroyed before the second
    // is built, as in a real restart.
    for (auto play : {demo.play, demo.playAfterRestart})
        if (play)
            RunInFreshWorld(demo, [&](ServiceContainer& services) {
                services.Resolve<ILanguageSettings>().SetLanguage(DefaultLanguage);   // demos find buttons by their English captions
                play(services);
            });
    std::printf("(%.1f s, and %.1f s of processor time)\n\n", std::chrono::duration<double>(WallClock::now() - began).count(),
                double(std::clock() - cpuBefore) / CLOCKS_PER_SEC);
}

void ShowInWindow(const Demo& demo) {
    Begin(demo);
    RunInFreshWorld(demo, [&](ServiceContainer& services) {
        engine::Window window(demo.title);
        // The demo must have a `buildScene`; it is called unchecked.
        demo.buildScene(services);
        // No `mayClose` is given, so the window closes at the first request.
        RunFrameLoop(window);
    });
}

}
