/*
 * Answers the questions of ITankRules for one tank, mostly by testing its origin. Nothing is
 * cached, so a change made by SetOrigin shows in the next answer. The containers' rules call these
 * methods through the guard of their row, and TankModel uses them for its water and its lamps.
 */
#pragma once
#include "tank/ITankRules.h"
#include "tank/TankOrigin.h"

namespace game {

class ITank;

/// The rules of one tank. Every result is computed when it is asked for.
class TankRules final : public ITankRules {
public:
    /// Without a tank every result is NoTank.
    explicit TankRules(const ITank* tank) : tank_(tank) {}

    TankAvailability CheckNotSealed() const override;
    TankAvailability CheckLateStates() const override { return CheckOrigin(IsDownloaded); }
    // For an own tank, this check and the next are opposites; for any other origin both give
    // NotForThisTank.
    TankAvailability CheckBeforeWater() const override { return CheckSharing(false); }
    TankAvailability CheckServiceMarked() const override { return CheckSharing(true); }
    TankAvailability CheckInTankSet() const override;
    TankAvailability CheckWaterReady() const override;

    TankAvailability CanRunItemAction() const override { return CheckOrigin(IsOwn); }
    TankAvailability CanExecuteItemAction() const override { return CheckOrigin(IsOwn); }
    // A ready-made tank passes this check and the two after it, but not CanActOnDecorations.
    TankAvailability CanChangeFish() const override { return CheckOrigin(IsOwnOrReadyMade); }
    TankAvailability CanChangeDressingSlot() const override { return CheckOrigin(IsOwnOrReadyMade); }
    TankAvailability CanChangeDecorations() const override { return CheckOrigin(IsOwnOrReadyMade); }
    TankAvailability CanActOnDecorations() const override { return CheckOrigin(IsOwn); }
    TankAvailability CanChangeWallBackgrounds() const override { return CheckOrigin(IsOwn); }
    TankAvailability CanActOnWallBackgrounds() const override { return CheckOrigin(IsOwn); }
    // Also decides whether the tank's lamps can be changed, through TankModel::CanChangeLamps.
    TankAvailability CanActOnLinkedRecords() const override { return CheckOrigin(IsOwn); }
    TankAvailability CanChangeGroundSlot() const override { return CheckOrigin(IsOwn); }
    TankAvailability CanActOnGroundSlot() const override { return CheckOrigin(IsOwn); }
    TankAvailability CanChangeSupplies() const override { return CheckOrigin(IsOwn); }
    TankAvailability CanChangeDosingUnits() const override { return CheckOrigin(IsOwn); }
    TankAvailability CanChangeWaterFilters() const override { return CheckOrigin(IsOwn); }
    TankAvailability CanChangeRegulators() const override { return CheckOrigin(IsOwn); }
    TankAvailability CanChangeWaterChangers() const override { return CheckOrigin(IsOwn); }
    TankAvailability CanChangeRoomSlot() const override { return CheckOrigin(IsOwn); }

private:
    // Returns NoTank before `allows` is called. The parameter is a plain function pointer, so a
    // lambda passed here cannot capture anything.
    TankAvailability CheckOrigin(bool (*allows)(TankOrigin)) const;
    // Tests for an own tank first; a downloaded tank is refused even if the player has shared it.
    TankAvailability CheckSharing(bool mustBeShared) const;

    // Not owned. TankModel passes itself while it is still being constructed, so the constructor
    // may store the pointer but not use it.
    const ITank* tank_;
};

}
