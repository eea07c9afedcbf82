#pragma once
#include "base/Ref.h"

namespace game {

class IGameState;

/// Provides the running game.
class IGameStateService : public virtual Shared {
public:
    /// Returns null until a game is started or loaded.
    virtual Ref<IGameState> CurrentGameState() const = 0;
};

}
