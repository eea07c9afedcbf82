#include "player/FrameLoop.h"
#include "engine/audio/AudioSystem.h"
#include "engine/graphics/SystemInfo.h"
#include "engine/graphics/Window.h"
#include "engine/input/InputSystem.h"
#include "engine/physics/PhysicsSystem.h"
#include "engine/scene/World.h"
#include "engine/view/Screen.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/manager/WorldReflections.h"
#include <chrono>

namespace game {

namespace {

/// What the physics steps of one frame may cost. In an overfull tank time slows down, or each frame would have more steps to catch up on.
constexpr float MaxStepsCost = 0.1f;

float LimitToAffordableSteps(float seconds) {
    auto steps = std::floor(MaxStepsCost / std::max(engine::PhysicsSystem::Current().LastStepCost(), 1e-4f));
    return std::min(seconds, std::max(steps, 1.0f) * engine::Time::FixedDeltaTime());
}

}

/// Runs a frame of so many seconds. If the player has clicked faster than that, the presses and releases before the last one get frames of their
/// own, which nobody has to see.
static void RunFrameWithInput(engine::World& world, float seconds) {
    constexpr int MaxFrames = 8;
    auto& input = engine::InputSystem::Current();
    const int frames = std::clamp(input.QueuedButtonChanges(), 1, MaxFrames);
    auto drawMode = std::exchange(world.drawMode, engine::DrawMode::OnRequest);
    for (int i = 1; i < frames; ++i) world.RunFrame(seconds / float(frames));
    world.drawMode = drawMode;
    world.RunFrame(seconds / float(frames));
}

void RunFrameLoop(engine::Window& window, const std::function<bool()>& mayClose) {
    using WallClock = std::chrono::steady_clock;
    auto& world = engine::World::Current();
    engine::AudioSystem::Current().OpenSpeaker();
    auto previous = WallClock::now();
    while (!world.application.isQuitting) {
        if (!window.PollEvents()) {
            if (!mayClose || mayClose()) break;
            window.StayOpen();
        }
        auto now = WallClock::now();
        RunFrameWithInput(world, LimitToAffordableSteps(std::chrono::duration<float>(now - previous).count()));
        previous = now;
        window.Present();
    }
    world.Quit();
}

bool DrawsInSoftware() { return engine::SystemInfo::GraphicsDeviceName().starts_with("llvmpipe"); }

void FitDrawingToDevice() {
    constexpr int SoftwareMirrors = 512;
    auto world = WorldManager::Instance();
    const auto isSoftware = DrawsInSoftware();
    if (isSoftware) world->Options().SetEdgeMethod(EdgeMethod::Image);
    // A mirror needs no more pixels than the display has, which the window may fill at any time.
    const int displayWidth = engine::Screen::CurrentResolution().width;
    world->Reflections().SetReflectionResolution(isSoftware ? SoftwareMirrors
                                                            : std::min(WorldReflections::DefaultResolution, displayWidth));
}

}
