#pragma once
#include "base/Ref.h"

namespace game {

class IGameState;

/// Knows the game that is being played.
class IGameStateService : public virtual Shared {
public:
    /// None before a game was begun or loaded.
    virtual Ref<IGameState> CurrentGameState() const = 0;
};

}
