#pragma once
#include "api/kinds/GameKind.h"
#include <array>
#include <string_view>

namespace game {

/// How the title menu names a kind of game. Simulated and relaxed games are the two kinds of free play.
struct GameKindTexts {
    std::string_view name;
    std::string_view hint;
    std::string_view summary;
};
inline constexpr GameKindTexts FreePlayTexts{"Game.FreePlay", "Game.FreePlayHint", {}};

constexpr GameKindTexts TextsOf(GameKind kind) {
    constexpr std::array Texts{GameKindTexts{"Game.Simulation", "Game.SimulationHint", "Game.SimulationName"},
                               GameKindTexts{"Game.Relaxed", "Game.RelaxedHint", "Game.RelaxedName"},
                               GameKindTexts{"Game.Staged", "Game.StagedHint", "Game.StagedName"}};
    return Texts.at(std::size_t(kind));
}

}
