/*
 * Keeps only a weak reference to the tank and locks it on request, so a link doesn't keep its tank
 * alive.
 */
#include "scenes/tank/TankLink.h"
#include "scenes/tank/SceneTank.h"
#include "world/hosts/SceneHost.h"

namespace game {

void TankLink::SetTank(SceneTank* tank) { tank_ = Ref<SceneTank>(tank); }
Ref<SceneTank> TankLink::GetTank() const { return tank_.Lock(); }

Ref<SceneHost> TankLink::GetHost() const {
    auto tank = GetTank();
    return tank ? tank->GetHost() : nullptr;
}

}
