#include "records/catalogue/ModuleLinks.h"
#include "tank/TankModel.h"
#include "tank/definition/TankData.h"
#include "tank/lighting/TankLighting.h"
#include "tank/setup/TankConfig.h"
#include "tank/setup/TankMigrations.h"
#include "tank/storage/TankSnapshot.h"
#include "tank/time/TankEquipment.h"

namespace game {

/// Returns the values of a saved tank, without its records.
static TankConfig ConfigOf(const Ref<IGameState>& owner, const Ref<TankDefinitionLink>& link, const TankSnapshot& saved) {
    const auto shape = TankShape::FromRecord(saved.shape);
    return {.link = link,
            .identity = saved.identity,
            .name = TextFactory::FromPlainString(saved.name),
            .shape = shape,
            .valuePair = saved.valuePair,
            .colourValues = saved.GetColourValuesUpgraded(*owner),
            .lighting = TankLighting::FromSnapshot(owner, saved.lighting, link->GetOrCreate()->lighting, shape.GetEquipmentShape()),
            .waterType = saved.waterType,
            .simulatesWater = saved.equipment && saved.equipment->isRunning};
}

Ref<ITank> TankModel::Restore(const Ref<IGameState>& owner, const TankSnapshot& saved) {
    auto link = owner->Context().Resolve<ModuleLinks>().Find<TankData>(saved.source);
    if (!link) return {};

    auto tank = New<TankModel>(owner, ConfigOf(owner, link, saved));
    LoadRecords(*tank, saved.records);
    tank->GetService().RestoreState(saved.serviceState, saved.version);
    if (saved.equipment) tank->GetEquipment().Restore(*saved.equipment);
    if (saved.version < FirstVersionWithMergedDevices) MigrateAll(*tank);
    tank->SetOrigin(saved.origin);   // only now, because a stranger's tank would refuse the migrations
    tank->GetService().NotifyReady();
    return tank;
}

}
