#pragma once
#include "api/CatalogueQuery.h"
#include "api/StoredTank.h"
#include "api/kinds/GameKind.h"
#include "base/Ref.h"
#include <vector>

namespace game {

class TankOrRecordTarget;

/// The operations of the game's content that belong to no record module. For the others see IModuleContent and ICatalogue.
class IGameApi : public virtual Shared {
public:
    /// Called once, after all services are registered.
    virtual void Start() = 0;

    /// The maximum number of tanks in a game of this kind.
    virtual std::int32_t GetTankLimit(GameKind kind) const = 0;
    /// The maximum numbers of fish and of decorations in one tank.
    virtual std::int32_t GetFishLimit() const = 0;
    virtual std::int32_t GetDecorationLimit() const = 0;
    /// The maximum number of materials in a saved ground.
    virtual std::int32_t GetGroundMaterialLimit() const = 0;

    virtual std::vector<StoredTank> GetStoredTanks(CatalogueScope scope) const = 0;

    /// Called when a game takes the place of another; `old` is null for the first one. `version` is the format that the game was
    /// loaded from. Calls `start`, if it is set, when the game is ready to be played.
    virtual void InstallGameState(const Ref<IGameState>& old, const Ref<IGameState>& game, std::uint16_t version,
                                  std::function<void()> start) = 0;
    /// Called when the player turns to another tank or dive site.
    virtual void SetCurrentTarget(const TankOrRecordTarget& target) = 0;
    /// Called when a tank or a dive site is gone for good.
    virtual void PublishPair(const TankOrRecordTarget& discarded) = 0;

    /// Called after a bred species was added to the player's collection, or removed from it.
    virtual void OnBredSpeciesKept(const TypedValue& species) = 0;
    virtual void OnBredSpeciesDropped(const TypedValue& species) = 0;
    /// Called some time after the game has stopped referring to a bred species.
    virtual void OnEntryExpired(const TypedValue& species, IGameState& game) = 0;

    /// Called before a game stores a new mark.
    virtual void OnMarkChanged(std::uint8_t mark) = 0;
};

}
