#pragma once
#include "api/kinds/SaveSlot.h"
#include "base/Ref.h"

namespace game {

class IGameState;

/// Provides the running game.
class IGameStateService : public virtual Shared {
public:
    /// Returns null until a game is started or loaded.
    virtual Ref<IGameState> CurrentGameState() const = 0;
    /// The slot that the running game is saved in.
    virtual SaveSlot CurrentSlot() const = 0;
};

}
