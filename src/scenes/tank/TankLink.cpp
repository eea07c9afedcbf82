#include "scenes/tank/TankLink.h"
#include "scenes/tank/TankContent.h"
#include "world/hosts/SceneHost.h"

namespace game {

void TankLink::SetTank(TankContent* tank) { tank_ = Ref<TankContent>(tank); }
Ref<TankContent> TankLink::GetTank() const { return tank_.Lock(); }

Ref<SceneHost> TankLink::GetHost() const {
    auto tank = GetTank();
    return tank ? tank->GetHost() : nullptr;
}

}
