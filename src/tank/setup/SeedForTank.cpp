#include "tank/setup/SeedForTank.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "water/parameters/ParameterRanges.h"

namespace game {

float PreferredTemperature(const ITank& tank) {
    return float(TargetValue(tank.GetEquipment().GetWaterBody(), ParameterKind::Temperature, WaterPreset::Inhabitants));
}

}
