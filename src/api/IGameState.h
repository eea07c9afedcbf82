#pragma once
#include "api/ICodeTarget.h"
#include "api/kinds/RecordKind.h"
#include "base/Ref.h"
#include "core/values/TypedValue.h"

namespace game {

class AmountSlots;
class ITally;
class ServiceContainer;

/// One running game as the rest of the program sees it.
class IGameState : public virtual Shared, public ICodeTarget {
public:
    virtual ServiceContainer& Context() const = 0;
    /// The player's balance.
    virtual AmountSlots& GetAmounts() = 0;
    virtual ITally& GetTally() = 0;
    /// Returns an identity that no record has had before.
    virtual TypedValue NewIdentity(IdentityKind kind) = 0;
    /// Returns how many records of a kind the player owns in this game.
    virtual int CountOf(RecordKind kind) const = 0;
};

}
