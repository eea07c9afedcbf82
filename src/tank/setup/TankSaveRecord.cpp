#include "tank/setup/TankSaveRecord.h"
#include "tank/TankModel.h"
#include "tank/lighting/TankLighting.h"
#include "tank/setup/StarterRecords.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "water/treatments/NewWater.h"

namespace game {

static void FillWithSaltWater(ITank& tank, double salinity) {
    auto& water = tank.GetEquipment().GetWaterBody();
    FillWith(water, SaltMixWater(water, {.litres = tank.Shape().Litres(), .targetSalinity = salinity}));
    water.RefreshOrPrime();
}

TankSaveRecord::TankSaveRecord(ServiceContainer& context, TankConfig config)
    : config_(std::move(config)), shape_(config_.shape), name_(context, *this) {
    if (config_.name && !config_.name->GetString().empty()) name_.SetText(config_.name);
}

TankConfig TankSaveRecord::ToConfig() const {
    auto config = config_;
    config.name = name_.GetText();
    config.shape = shape_.Value();
    return config;
}

Ref<ITank> TankSaveRecord::CreateTank(const Ref<IGameState>& owner, std::optional<double> startSalinity) const {
    auto tank = TankModel::Create(owner, ToConfig());
    if (!tank->GetEquipment().IsRunning()) return tank;
    EnsureStarterRecords(*tank);
    if (startSalinity && config_.waterType == WaterType::Salt) FillWithSaltWater(*tank, *startSalinity);
    return tank;
}

}
