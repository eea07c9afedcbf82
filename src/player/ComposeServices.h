#pragma once
#include <cstdint>

namespace engine {
class GameObject;
}

namespace game {

class ServiceContainer;

enum class GameContent : std::uint8_t {
    Scene,    ///< `ContentTables`. Creates the game's scene, unless there is one
    BuiltIn   ///< `DefinitionRegistry`, which needs no scene
};

enum class Interface : std::uint8_t {
    Printed,   ///< messages and questions are printed, and answered without the player
    Screens    ///< on a canvas below the root
};

/// Registers all services of the program. Those that need frames are components of `root`.
void ComposeServices(ServiceContainer& services, engine::GameObject& root, GameContent content, Interface interface);

}
