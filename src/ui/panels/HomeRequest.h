#pragma once
#include "api/IGameState.h"
#include "ui/panels/ScreenRequest.h"

namespace game {

/// What the home is opened from, which decides where closing it leads: from the start of a game back to the title, from a running one
/// back to what the player was doing.
enum class HomeOpening : std::uint8_t { AtStart, FromGame };

/// The home of a game: from here the player reaches its main screens.
struct HomeRequest final : ScreenRequest {
    const WeakRef<IGameState> game;
    const HomeOpening opening;

    HomeRequest(IGameState& game, HomeOpening opening, ShowOptions options = {})
        : ScreenRequest(game.Context(), ScreenId::Home, std::move(options)), game(&game), opening(opening) {}
};

}
