#pragma once
#include "api/ICodeTarget.h"
#include "api/kinds/RecordKind.h"
#include "base/Ref.h"
#include "core/values/TypedValue.h"

namespace game {

class AmountSlots;
class BredSpeciesLink;
class DecorationGroupLinks;
class IGameOptions;
class ITally;
class ServiceContainer;
class WaterBody;

/// One running game as the rest of the program sees it.
class IGameState : public virtual Shared, public ICodeTarget {
public:
    virtual ServiceContainer& Context() const = 0;
    /// The player's balance.
    virtual AmountSlots& GetAmounts() = 0;
    virtual ITally& GetTally() = 0;
    virtual const IGameOptions& GetOptions() const = 0;
    /// Returns an identity that no record has had before.
    virtual TypedValue NewIdentity(IdentityKind kind) = 0;
    /// Returns how many records of a kind the player owns in this game.
    virtual int CountOf(RecordKind kind) const = 0;
    /// Returns this game's link to a bred species, or null if the species or one of its parents is unknown.
    virtual Ref<BredSpeciesLink> FindBredSpeciesLink(const TypedValue& species) = 0;
    /// The index of the groups of decorations that are in use in this game.
    virtual DecorationGroupLinks& GetDecorationGroups() = 0;
    /// Returns the water of the tank that the player is looking at, or null if there is none.
    virtual const WaterBody* CurrentWater() const = 0;
};

}
