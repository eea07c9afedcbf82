#include "core/IActionScheduler.h"
#include "core/ServiceContainer.h"
#include "engine/scene/World.h"
#include "player/demos/Demos.h"
#include <cstdio>

namespace game {

void PlayFramesDemo(ServiceContainer& services) {
    auto& world = engine::World::Current();
    auto& scheduler = services.Resolve<IActionScheduler>();
    auto reminded = std::make_shared<int>(0);
    scheduler.ScheduleAfter([&world, reminded, first = world.clock.frameCount] { *reminded = world.clock.frameCount - first; }, 0.5f);
    world.RunFrames(60, 1 / 60.0f);
    std::printf("60 frames took one second; what was to happen after half of it came in frame %d.\n", *reminded);
}

}
