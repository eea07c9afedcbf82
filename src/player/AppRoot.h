#pragma once
#include "base/Result.h"
#include "core/ContextBehaviour.h"
#include "player/ComposeServices.h"

namespace game {

class GameStateService;

/// What the root does in its first frame.
enum class StartUp : std::uint8_t {
    LoadGame,   ///< loads the player's settings, and the game that was saved last or else a new one
    /// loads the player's settings. With screens, the title menu then lets the player choose the game. One who has never saved any gets a
    /// planted tank in the first free game. Needs the scene.
    Welcome,
    ServicesOnly
};

/// The root of the scene: whatever stands below it finds its context here. It starts and saves the player's game.
///
///     auto root = AppRoot::Create(services, StartUp::Welcome, GameContent::Scene, Interface::Screens);
class AppRoot final : public ContextBehaviour {
public:
    /// Composes the services, on a scene object with the root. The container outlives the scene.
    static Ref<AppRoot> Create(ServiceContainer& services, StartUp startUp = StartUp::LoadGame, GameContent content = GameContent::Scene,
                               Interface interface = Interface::Printed);
    /// For `Create`.
    AppRoot(ServiceContainer& services, StartUp startUp) : services_(services), startUp_(startUp) { SetContext(services); }

    void Start() override;
    /// Saves the running game. If that fails, asks the player whether to quit all the same, and returns false.
    bool TrySaveToQuit();
    /// Saves the running game when the program is paused.
    void OnApplicationPause(bool paused) override;
    /// Saves the running game, unless `TrySaveToQuit` has done so.
    void OnApplicationQuit() override;
    /// Releases the running game while the world still exists.
    void OnDestroy() override;

private:
    /// What the player holds and what still falls comes to rest first, since the save keeps the places of the items.
    Outcome SaveAtRest();

    ServiceContainer& services_;
    StartUp startUp_;
    bool isSavedToQuit_ = false;
    GameStateService* games_ = nullptr;   ///< null until the services are composed; the container owns it
};

}
