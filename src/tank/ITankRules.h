#pragma once
#include <cstdint>

namespace game {

/// The numbers are fixed.
enum class TankAvailability : std::int32_t {
    Available,
    Blocked,          ///< by the kind of game, or by the state of the tank's water
    NotForThisTank,   ///< because of its origin, or of whether it is shared
    NoTank
};

/// Tells which actions a tank allows at the moment. An action without a comment is available for the player's own tanks.
class ITankRules {
public:
    // The tank as a whole
    /// Available unless the tank is ready-made, or a stranger's who allows no copies.
    virtual TankAvailability CheckNotSealed() const = 0;
    /// Available for downloaded tanks.
    virtual TankAvailability CheckLateStates() const = 0;
    /// Available for an own tank: the first while it is not shared, the second once it is. What is shared has no water of its own.
    virtual TankAvailability CheckBeforeWater() const = 0;
    virtual TankAvailability CheckServiceMarked() const = 0;
    /// Available for an own tank that can be removed from the game's tanks.
    virtual TankAvailability CheckInTankSet() const = 0;
    /// Available while the tank's water is simulated, whatever its origin.
    virtual TankAvailability CheckWaterReady() const = 0;

    // Its records
    virtual TankAvailability CanRunItemAction() const = 0;
    virtual TankAvailability CanExecuteItemAction() const = 0;
    /// These three are also available for ready-made tanks.
    virtual TankAvailability CanChangeFish() const = 0;
    virtual TankAvailability CanChangeDressingSlot() const = 0;
    virtual TankAvailability CanChangeDecorations() const = 0;
    virtual TankAvailability CanActOnDecorations() const = 0;
    virtual TankAvailability CanChangeWallBackgrounds() const = 0;
    virtual TankAvailability CanActOnWallBackgrounds() const = 0;
    virtual TankAvailability CanActOnLinkedRecords() const = 0;
    virtual TankAvailability CanChangeGroundSlot() const = 0;
    virtual TankAvailability CanActOnGroundSlot() const = 0;
    virtual TankAvailability CanChangeSupplies() const = 0;
    virtual TankAvailability CanChangeDosingUnits() const = 0;
    virtual TankAvailability CanChangeWaterFilters() const = 0;
    virtual TankAvailability CanChangeRegulators() const = 0;
    virtual TankAvailability CanChangeWaterChangers() const = 0;
    virtual TankAvailability CanChangeRoomSlot() const = 0;

protected:
    ~ITankRules() = default;
};

}
