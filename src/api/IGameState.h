#pragma once
#include "api/ICodeTarget.h"
#include "base/Ref.h"

namespace game {

class AmountSlots;
class ServiceContainer;

/// One running game as the rest of the program sees it.
class IGameState : public virtual Shared, public ICodeTarget {
public:
    virtual ServiceContainer& Context() const = 0;
    /// What the player holds and pays from.
    virtual AmountSlots& GetAmounts() = 0;
};

}
