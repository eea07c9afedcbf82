#include "player/FrameLoop.h"
#include "engine/audio/AudioSystem.h"
#include "engine/graphics/SystemInfo.h"
#include "engine/graphics/Window.h"
#include "engine/physics/PhysicsSystem.h"
#include "engine/scene/World.h"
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
        world.RunFrame(LimitToAffordableSteps(std::chrono::duration<float>(now - previous).count()));
        previous = now;
        window.Present();
    }
    world.Quit();
}

bool DrawsInSoftware() { return engine::SystemInfo::GraphicsDeviceName().starts_with("llvmpipe"); }

void FitOptionsToSoftware() {
    if (!DrawsInSoftware()) return;
    auto world = WorldManager::Instance();
    world->Options().ApplyDefaultOptions();
    world->Options().SetSmoothEdges(false);
    world->Options().SetTessellation(false);
    world->Reflections().SetReflectionResolution(256);
}

}
