#pragma once
#include <cstdint>

namespace game {

/// How a tank came into the game; it decides what the player may do with it. The numbers are stored.
enum class TankOrigin : std::uint8_t {
    Created,          ///< the player's own
    FromFile,         ///< the player's own
    BuiltIn,          ///< comes with the game, which keeps it under a fixed identity
    MyShared,         ///< downloaded, and shared by the player
    Shared,           ///< downloaded from a stranger
    SharedCopyable,   ///< downloaded from a stranger who allows copies
    ReadyMade         ///< only its fish, its decorations and its dressing can be changed
};

constexpr bool IsOwn(TankOrigin origin) { return origin == TankOrigin::Created || origin == TankOrigin::FromFile; }
constexpr bool IsOwnOrReadyMade(TankOrigin origin) { return IsOwn(origin) || origin == TankOrigin::ReadyMade; }
constexpr bool IsDownloaded(TankOrigin origin) { return origin >= TankOrigin::MyShared && origin <= TankOrigin::SharedCopyable; }

}
