#pragma once

namespace game {

class ServiceContainer;

// What the program shows when it runs. Each part of the game says in a few lines what it does; it may let frames run.
// A new one is a file of its own, declared here and listed where it belongs in the order.

void ShowFrames(ServiceContainer& services);
void ShowMeasures(ServiceContainer& services);
void ShowWater(ServiceContainer& services);
void ShowStorage(ServiceContainer& services);

struct Show {
    const char* title;
    void (*run)(ServiceContainer& services);
};
inline constexpr Show Shows[] = {
    {"Time passes", ShowFrames},
    {"What players read", ShowMeasures},
    {"Water settles", ShowWater},
    {"What is kept", ShowStorage},
};

}
