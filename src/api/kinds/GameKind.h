#pragma once
#include <array>
#include <cstdint>

namespace game {

/// The kinds of game that a player can start. The numbers are stored.
enum class GameKind : std::uint8_t {
    Simulation,   ///< the water is simulated, and fish can be bred
    Relaxed,      ///< without water simulation
    Staged        ///< played in three stages
};
inline constexpr std::array AllGameKinds{GameKind::Simulation, GameKind::Relaxed, GameKind::Staged};

constexpr bool IsUnstaged(GameKind kind) { return kind == GameKind::Simulation || kind == GameKind::Relaxed; }

}
