#pragma once
#include "player/AppRoot.h"
#include <filesystem>
#include <string_view>

namespace engine {
class Texture2D;
}

namespace game {

// A demo drives the real services, in a world of its own, and says in a few lines what they did; it may let frames run.
// A new one is a file or a folder of its own, declared here and listed where it belongs in the order.

void PlayFramesDemo(ServiceContainer& services);
void PlayInterfaceDemo(ServiceContainer& services);
void BuildInterfaceScene(ServiceContainer& services);
void PlayDialogsDemo(ServiceContainer& services);
void BuildDialogsScene(ServiceContainer& services);
void PlayTitleDemo(ServiceContainer& services);
void PlayTanksDemo(ServiceContainer& services);
void PlayPickersDemo(ServiceContainer& services);
void PlaySetupDemo(ServiceContainer& services);
void PlayBreedingDemo(ServiceContainer& services);
void PlayStockingDemo(ServiceContainer& services);
void PlayFilesDemo(ServiceContainer& services);
void PlayDetailsDemo(ServiceContainer& services);
void PlayWaterDemo(ServiceContainer& services);
void PlayDevicesDemo(ServiceContainer& services);
void PlayFishDemo(ServiceContainer& services);
void PlaySpeciesDemo(ServiceContainer& services);
void PlayFurnishingDemo(ServiceContainer& services);
void PlayTankDemo(ServiceContainer& services);
void PlayYearsDemo(ServiceContainer& services);
void PlayGameDemo(ServiceContainer& services);
void PlayPlayerDemo(ServiceContainer& services);
void PlayPlayerDemoAfterRestart(ServiceContainer& services);
void PlayStorageDemo(ServiceContainer& services);
void PlaySeabedDemo(ServiceContainer& services);
void BuildSeabedScene(ServiceContainer& services);
void PlayAquariumDemo(ServiceContainer& services);
void BuildAquariumScene(ServiceContainer& services);
void PlaySwimmersDemo(ServiceContainer& services);
void PlayShowcaseDemo(ServiceContainer& services);
void PlayDecorationsDemo(ServiceContainer& services);
void PlaySimplifyDemo(ServiceContainer& services);
void PlayDiveDemo(ServiceContainer& services);
void PlaySoundDemo(ServiceContainer& services);
void PlayEditingDemo(ServiceContainer& services);
void PlayLivingDemo(ServiceContainer& services);
void PlayFilterSheet(ServiceContainer& services);
void PlayKeeperDemo(ServiceContainer& services);
void PlayStagesDemo(ServiceContainer& services);

struct Demo {
    std::string_view name;   ///< as in `make run DEMO=name`
    const char* title;
    void (*play)(ServiceContainer& services);
    /// Optional: builds a scene that moves by itself, with a camera on the screen. The frames that it runs are not shown.
    /// When the demo is named and there is a display, a window shows that scene instead of `play`.
    void (*buildScene)(ServiceContainer& services) = nullptr;
    StartUp startUp = StartUp::ServicesOnly;
    /// Optional: goes on after `play`, with fresh services and the files that it left.
    void (*playAfterRestart)(ServiceContainer& services) = nullptr;
    GameContent content = GameContent::BuiltIn;
    Interface interface = Interface::Printed;
};
// clang-format off
inline constexpr Demo Demos[] = {
    {"frames",      "Time passes",                PlayFramesDemo},
    {"seabed",      "Things sink to the seabed",  PlaySeabedDemo, BuildSeabedScene},
    {"aquarium",    "A tank by day and by night", PlayAquariumDemo, BuildAquariumScene},
    {"decorations", "Stones, wood and corals",    PlayDecorationsDemo},
    {"simplify",    "A stone made simpler",       PlaySimplifyDemo},
    {"dive",        "A river and a reef",         PlayDiveDemo},
    {"sound",       "A tank is heard",            PlaySoundDemo},
    {"editing",     "Hands in the tank",          PlayEditingDemo},
    {"living",      "Two living tanks",           PlayLivingDemo, nullptr, StartUp::ServicesOnly, PlayFilterSheet, GameContent::Scene},
    {"keeper",      "A tank of one's own",        PlayKeeperDemo, nullptr, StartUp::ServicesOnly, nullptr, GameContent::Scene},
    {"interface",   "Panels over the tank",       PlayInterfaceDemo, BuildInterfaceScene, StartUp::ServicesOnly, nullptr, GameContent::Scene, Interface::Screens},
    {"dialogs",     "The game speaks up",         PlayDialogsDemo, BuildDialogsScene, StartUp::ServicesOnly, nullptr, GameContent::Scene, Interface::Screens},
    {"title",       "Before a game begins",       PlayTitleDemo, nullptr, StartUp::ServicesOnly, nullptr, GameContent::Scene, Interface::Screens},
    {"tanks",       "Tanks to choose from",       PlayTanksDemo, nullptr, StartUp::ServicesOnly, nullptr, GameContent::Scene, Interface::Screens},
    {"pickers",     "Lists to choose from",       PlayPickersDemo, nullptr, StartUp::ServicesOnly, nullptr, GameContent::Scene, Interface::Screens},
    {"setup",       "Try before you buy",         PlaySetupDemo, nullptr, StartUp::ServicesOnly, nullptr, GameContent::Scene, Interface::Screens},
    {"breeding",    "A fish of one's own",        PlayBreedingDemo, nullptr, StartUp::ServicesOnly, nullptr, GameContent::Scene, Interface::Screens},
    {"stocking",    "A tank is stocked",          PlayStockingDemo, nullptr, StartUp::ServicesOnly, nullptr, GameContent::Scene, Interface::Screens},
    {"stages",      "Stages are played",          PlayStagesDemo, nullptr, StartUp::ServicesOnly, nullptr, GameContent::Scene, Interface::Screens},
    {"files",       "From a file and back",       PlayFilesDemo, nullptr, StartUp::ServicesOnly, nullptr, GameContent::Scene, Interface::Screens},
    {"details",     "How is the tank?",           PlayDetailsDemo, nullptr, StartUp::ServicesOnly, nullptr, GameContent::Scene, Interface::Screens},
    {"water",       "Water settles",              PlayWaterDemo},
    {"devices",     "Devices at work",            PlayDevicesDemo},
    {"fish",        "Fish and plants grow",       PlayFishDemo},
    {"species",     "Fish and their children",    PlaySpeciesDemo},
    {"swimmers",    "Other ways to swim",         PlaySwimmersDemo},
    {"showcase",    "Five of a kind on a stage",  PlayShowcaseDemo},
    {"furnishing",  "A tank is furnished",        PlayFurnishingDemo},
    {"tank",        "Half a year in two tanks",   PlayTankDemo, nullptr, StartUp::ServicesOnly, nullptr, GameContent::Scene, Interface::Screens},
    {"years",       "Ten tanks, a year each",     PlayYearsDemo, nullptr, StartUp::ServicesOnly, nullptr, GameContent::Scene},
    {"game",        "A game is saved and copied", PlayGameDemo, nullptr, StartUp::LoadGame},
    {"player",      "What is the player's own",   PlayPlayerDemo, nullptr, StartUp::LoadGame, PlayPlayerDemoAfterRestart},
    {"storage",     "What is kept",               PlayStorageDemo},
};
// clang-format on

/// Where demos write their pictures and sounds: `build/demos`, beside the assets.
std::filesystem::path DemoFolder();
/// The length of a frame in the demos that draw: one fixed step.
inline constexpr float DemoFrameSeconds = 0.02f;
/// Half the default, which software draws too slowly.
inline constexpr int DemoMirrorResolution = 1024;
void RunDemoFor(float seconds);
/// Runs one frame of this length in which the cameras draw, and returns a copy of the screen.
Ref<engine::Texture2D> DrawDemoPicture(float seconds = DemoFrameSeconds);
/// Both overloads write a PNG file of that name in `DemoFolder`; without a picture, one is drawn.
void WriteDemoPicture(std::string_view fileName, const engine::Texture2D& picture);
void WriteDemoPicture(std::string_view fileName);

/// Plays the demo with fresh services and empty folders. Throws when it fails or logs an error.
void Play(const Demo& demo);
/// Plays the demo's moving scene in a window, until that is closed.
void ShowInWindow(const Demo& demo);

}
