#include "ui/views/DeviceRows.h"
#include "modules/filters/WaterFilter.h"
#include "tank/ITank.h"
#include "tank/time/TankEquipment.h"

namespace game {

bool HasFilterThatNeedsCare(const ITank& tank) {
    const auto& now = tank.GetEquipment().Now();
    return std::ranges::any_of(tank.GetWaterFilters().Items(), [&](auto& filter) { return filter->Status(now).needsAttention; });
}

}
