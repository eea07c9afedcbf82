#pragma once
#include "api/ICodeTarget.h"
#include "api/kinds/GameKind.h"
#include "api/kinds/RecordKind.h"
#include "api/kinds/SaveSlot.h"
#include "base/Ref.h"
#include "core/values/TypedValue.h"

namespace game {

class AmountSlots;
class BredSpeciesLink;
class DecorationGroupLinks;
class DiveSiteSet;
class GameClock;
class IdentifiedRecord;
class IGameOptions;
class ITally;
class ITank;
class ListPart;
class ServiceContainer;
class SpeciesSet;
class StatePart;
class TankSet;
class TargetRef;
class WaterBody;
class WorkshopTanks;

/// Whether a new target of the running game is saved, and announced to the screens and the content.
enum class TargetNotice : std::uint8_t { Silent, Announce };

/// One running game as the rest of the program sees it. It owns everything that it returns by reference.
class IGameState : public virtual Shared, public ICodeTarget {
public:
    virtual ServiceContainer& Context() const = 0;
    virtual GameKind Kind() const = 0;
    /// The slot that the game is saved in.
    virtual SaveSlot Slot() const = 0;
    virtual const IGameOptions& GetOptions() const = 0;
    /// Returns true for a game that began in this run, false for one that was loaded.
    virtual bool TanksLoaded() const = 0;

    /// The player's balance.
    virtual AmountSlots& GetAmounts() = 0;
    virtual ITally& GetTally() = 0;
    virtual GameClock& GetClock() = 0;
    /// What belongs to the game as a whole, not to one of its records.
    virtual IdentifiedRecord& GetIdentifiedRecord() = 0;
    /// The part of a game with stages: the stages themselves, and its collections.
    virtual StatePart& GetKindPart() = 0;
    /// The part of a game without stages: its collections.
    virtual ListPart& GetListPart() = 0;

    // The player's collections, from whichever part holds them in this kind of game
    virtual TankSet& GetTankSet() const = 0;
    virtual DiveSiteSet& GetDiveSiteSet() const = 0;
    virtual SpeciesSet& GetSpeciesSet() const = 0;
    /// The tanks of the items that the player has subscribed to.
    virtual WorkshopTanks& GetWorkshopTanks() = 0;
    /// Returns the names that the player's tanks or dive sites have so far; none for any other kind.
    virtual std::vector<std::string> NamesOf(RecordKind kind) const = 0;
    /// Returns whether the tank is one of this game's tanks.
    virtual bool HoldsTank(const ITank& tank) const = 0;

    /// Returns an identity that no record has had before.
    virtual TypedValue NewIdentity(IdentityKind kind) = 0;
    /// Returns this game's link to a bred species, or null if the species or one of its parents is unknown.
    virtual Ref<BredSpeciesLink> FindBredSpeciesLink(const TypedValue& species) = 0;
    /// The index of the groups of decorations that are in use in this game.
    virtual DecorationGroupLinks& GetDecorationGroups() = 0;

    // What the player is looking at
    virtual const TargetRef& GetTarget() const = 0;
    /// Returns false, and does nothing, if it is the target already.
    virtual bool SetTarget(const TargetRef& target, TargetNotice notice) = 0;
    /// Chooses the first tank, or else the first dive site, or else nothing. Returns whether the target changed.
    virtual bool SelectDefaultTarget(TargetNotice notice) = 0;
    /// Silently chooses the tank or dive site with this identity, or else that of the current stage, or else the default.
    virtual void SetTargetById(const TypedValue& identity) = 0;
    /// Notifies the content of the target that the game was installed with. The user interface calls it when the player leaves the
    /// game's first screen. Calling it again does nothing.
    virtual void ConfirmTarget() = 0;
    /// Returns the water of the tank that the player is looking at, or null if there is none.
    virtual const WaterBody* CurrentWater() const = 0;

    // Called by the IGameStateService
    /// Called when the game becomes the running one: shows its home, and follows the program's focus until Stop.
    virtual void Start() = 0;
    virtual void Stop() = 0;
    /// Call it every frame. Once a second it does the game's regular work, which includes asking for a save when one is due.
    virtual void TickIfDue() = 0;
    /// Call it every frame. Every `interval` seconds it forgets the bred species that nothing refers to, and notifies the content.
    virtual void PurgeExpired(double interval) = 0;
    /// Adds the amount to the game's accumulator.
    virtual void BroadcastObjectSignal(std::int64_t amount) = 0;
};

}
