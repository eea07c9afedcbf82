#pragma once
#include "base/Result.h"
#include "core/ContextBehaviour.h"

namespace game {

class GameStateService;
class KeyboardInput;

/// What the root does in its first frame.
enum class StartUp : std::uint8_t {
    LoadGame,   ///< loads the player's settings, and the game that was saved last or else a new one
    /// The same, but with screens the title menu lets the player choose the game. A player who has never saved one gets a planted tank
    /// in the first free game. Needs the scene.
    Welcome,
    ServicesOnly
};

enum class GameContent : std::uint8_t {
    Scene,    ///< `ContentTables`. The root creates the game's scene, unless there is one
    BuiltIn   ///< `DefinitionRegistry`, which needs no scene
};

enum class Interface : std::uint8_t {
    Printed,   ///< messages and questions are printed, and answered without the player
    Screens    ///< on a canvas that the root creates
};

/// The root of the scene: whatever stands below it finds its context here. The first who asks makes it compose the services.
class AppRoot final : public ContextBehaviour {
public:
    /// The container outlives the scene.
    explicit AppRoot(ServiceContainer& services, StartUp startUp = StartUp::LoadGame, GameContent content = GameContent::Scene,
                     Interface interface = Interface::Printed)
        : services_(services), startUp_(startUp), content_(content), interface_(interface) {}

    void Start() override;
    /// Saves the running game. If that fails, asks the player whether to quit all the same, and returns false.
    bool TrySaveToQuit();
    /// Both save the running game.
    void OnApplicationPause(bool paused) override;
    void OnApplicationQuit() override;
    /// Releases the running game while the world still exists.
    void OnDestroy() override;

protected:
    ServiceContainer* ResolveContext() const override;

private:
    /// What the player holds and what still falls comes to rest first, since the save keeps the places of the items.
    Outcome SaveAtRest();

    ServiceContainer& services_;
    StartUp startUp_;
    GameContent content_;
    Interface interface_;
    bool isSavedToQuit_ = false;
    mutable Ref<KeyboardInput> keyboard_;         ///< null without screens
    mutable GameStateService* games_ = nullptr;   ///< null until the services are composed; the container owns it
};

}
