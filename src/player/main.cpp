#include "core/ServiceContainer.h"
#include "engine/scene/World.h"
#include "player/AppRoot.h"
#include "player/demos/Demos.h"
#include <cstdio>

using namespace game;

int main() {
    ServiceContainer services;   // goes last: everybody keeps a plain reference to it
    engine::World world;
    try {
        auto root = New<engine::GameObject>("Root")->AddComponent<AppRoot>(services);
        for (auto& show : Shows) {
            std::printf("%s\n", show.title);
            show.run(root->Context());
            std::puts("");
        }
    } catch (const std::exception& error) {
        std::fprintf(stderr, "The game had to stop: %s\n", error.what());
        return 1;
    }
}
