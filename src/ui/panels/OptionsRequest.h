#pragma once
#include "api/kinds/GameKind.h"
#include "ui/panels/ScreenRequest.h"
#include <optional>

namespace game {

/// The options of the program and, if a game is given, those of a game of its kind.
struct OptionsRequest final : ScreenRequest {
    const std::optional<GameKind> game;

    explicit OptionsRequest(ServiceContainer& context, std::optional<GameKind> game = {})
        : ScreenRequest(context, ScreenId::Options), game(game) {}
};

}
