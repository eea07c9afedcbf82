#include "ui/screens/water/WaterPage.h"
#include "tank/time/TankEquipment.h"

namespace game {

void WaterPage::Follow(const Ref<ITank>& tank) {
    OnDisable();
    tank_ = tank;
    if (!tank) return;
    if (IsActiveAndEnabled()) OnEnable();
    isStale_ = false;
    Refresh(tank);
}

void WaterPage::OnEnable() {
    auto tank = GetTank();
    if (!tank) return;
    tank->GetEquipment().AddChanged(Bind<&WaterPage::OnWaterChanged>(this));
    isStale_ = true;   // the water may have changed while the page was hidden
}

void WaterPage::OnDisable() {
    if (auto tank = GetTank()) tank->GetEquipment().RemoveChanged(Bind<&WaterPage::OnWaterChanged>(this));
}

void WaterPage::LateUpdate() {
    if (!isStale_) return;
    isStale_ = false;
    if (auto tank = GetTank()) Refresh(tank);
}

}
