/*
 * Works out what a tank allows from its origin, its place in the game's tank set, the sharing
 * service and the state of its water. CheckOrigin handles a missing tank, so the checks that need
 * more call it first and use the tank only if it returns Available.
 */
#include "tank/TankRules.h"
#include "api/IGameOptions.h"
#include "api/ISteamService.h"
#include "tank/TankSet.h"
#include "tank/time/TankEquipment.h"

namespace game {

using enum TankAvailability;

// Relies on the order of TankOrigin: Created, FromFile, BuiltIn and MyShared pass the comparison,
// SharedCopyable is added, and Shared and ReadyMade fail.
TankAvailability TankRules::CheckNotSealed() const {
    return CheckOrigin([](TankOrigin origin) { return origin <= TankOrigin::MyShared || origin == TankOrigin::SharedCopyable; });
}

TankAvailability TankRules::CheckInTankSet() const {
    if (auto status = CheckOrigin(IsOwn); status != Available) return status;
    auto& tanks = tank_->Owner()->GetTankSet();
    const auto& items = tanks.Items();
    // Searches by object, not by identity: a second tank object with the same identity does not
    // count.
    const auto held = std::find_if(items.begin(), items.end(), [&](auto& item) { return item.Get() == tank_; });
    const bool canBeRemoved = held != items.end() && tanks.CanSell(*held) == TankModule::RemoveResults.ok;
    return canBeRemoved ? Available : NotForThisTank;
}

TankAvailability TankRules::CheckWaterReady() const {
    if (!tank_) return NoTank;
    // The option comes first: if the game does not allow simulation, the equipment is not asked.
    if (tank_->Owner()->GetOptions().CheckWaterSimulation() != OptionStatus::Allowed) return Blocked;
    return tank_->GetEquipment().IsRunning() ? Available : Blocked;
}

TankAvailability TankRules::CheckOrigin(bool (*allows)(TankOrigin)) const {
    if (!tank_) return NoTank;
    return allows(tank_->GetOrigin()) ? Available : NotForThisTank;
}

TankAvailability TankRules::CheckSharing(bool mustBeShared) const {
    if (auto status = CheckOrigin(IsOwn); status != Available) return status;
    auto steam = tank_->Context().Find<ISteamService>();   // without it nothing is shared
    // Without the service isShared is false, so CheckBeforeWater allows an own tank and
    // CheckServiceMarked does not.
    const bool isShared = steam && steam->IsMyItem(*tank_);
    return isShared == mustBeShared ? Available : NotForThisTank;
}

}
