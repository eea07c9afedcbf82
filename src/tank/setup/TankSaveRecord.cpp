#include "tank/setup/TankSaveRecord.h"
#include "tank/TankModel.h"
#include "tank/lighting/TankLighting.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "water/treatments/NewWater.h"

namespace game {

static void FillWithSaltWater(ITank& tank, double salinity) {
    auto& water = tank.GetEquipment().GetWaterBody();
    FillWith(water, SaltMixWater(water, {.litres = tank.Shape().Litres(), .targetSalinity = salinity}));
    water.RefreshOrPrime();
}

TankSaveRecord::TankSaveRecord(ServiceContainer& context, TankConfig config, WaterTypeRule rule)
    : config_(std::move(config)),
      waterType_([rule](int type) { return rule ? rule(WaterType(type)) : std::uint8_t(0); }, int(config_.waterType)),
      shape_(config_.shape),
      name_(context, *this) {
    if (config_.name && !config_.name->GetString().empty()) name_.SetText(config_.name);
}

Ref<ModuleLink<RoomData>> TankSaveRecord::GetRoom() const { return config_.seeds.room ? config_.seeds.room->link : nullptr; }

void TankSaveRecord::SetRoom(const Ref<ModuleLink<RoomData>>& room) {
    config_.seeds.room.reset();
    if (room) config_.seeds.room = NewSeed<Room>(room, 0, shape_.Value().GetEquipmentShape());
}

TankConfig TankSaveRecord::ToConfig() const {
    auto config = config_;
    config.name = name_.GetText();
    config.waterType = GetWaterType();
    config.shape = shape_.Value();
    return config;
}

Ref<ITank> TankSaveRecord::CreateTank(const Ref<IGameState>& owner, std::optional<double> startSalinity) const {
    auto tank = TankModel::Create(owner, ToConfig());
    if (!tank->GetEquipment().IsRunning()) return tank;
    tank->GetEquipment().SetRunning(true);
    if (startSalinity && GetWaterType() == WaterType::Salt) FillWithSaltWater(*tank, *startSalinity);
    return tank;
}

}
