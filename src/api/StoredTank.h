#pragma once
#include "base/Ref.h"
#include "core/values/TypedValue.h"
#include <functional>

namespace game {

class IGameState;
class ITank;

/// A finished tank that comes with the game.
struct StoredTank {
    TypedValue identity;   ///< the same in every game
    /// Creates the tank for a game, with this identity and the origin BuiltIn.
    std::function<Ref<ITank>(const Ref<IGameState>& owner)> create;
};

}
