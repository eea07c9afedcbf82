#pragma once

namespace game {

class ServiceContainer;

// What the program shows when it runs. Each part of the game says in a few lines what it does; it may let frames run.
// A new one is a file of its own, declared here and listed where it belongs in the order.

void PlayFramesDemo(ServiceContainer& services);
void PlayMeasuresDemo(ServiceContainer& services);
void PlayWaterDemo(ServiceContainer& services);
void PlayStorageDemo(ServiceContainer& services);

struct Show {
    const char* title;
    void (*run)(ServiceContainer& services);
};
inline constexpr Show Shows[] = {
    {"Time passes", PlayFramesDemo},
    {"What players read", PlayMeasuresDemo},
    {"Water settles", PlayWaterDemo},
    {"What is kept", PlayStorageDemo},
};

}
