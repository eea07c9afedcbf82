#pragma once
#include "base/Ref.h"

namespace game {

class ITank;

/// The player's shared items, as the game's logic sees them.
class ISteamService : public virtual Shared {
public:
    /// Returns whether the player has shared this tank.
    virtual bool IsMyItem(const ITank& tank) const = 0;
    /// Called after the tank was sold.
    virtual void ForgetMyItem(const ITank& tank) = 0;
};

}
