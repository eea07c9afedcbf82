#include "tank/storage/TankSnapshot.h"
#include "records/catalogue/ModuleLinks.h"
#include "tank/ITank.h"
#include "tank/definition/TankData.h"
#include "tank/lighting/TankLighting.h"
#include "tank/time/TankEquipment.h"

namespace game {

static constexpr std::uint16_t FirstVersionWithColourValues = 4;

TankSnapshot TankSnapshot::Capture(const ITank& tank, bool startWithEmptyEquipment) {
    // Creating the water gives new filters their times. Loading does so too, and must not change what was saved.
    if (!startWithEmptyEquipment) tank.GetEquipment().GetWaterBody();
    return {.identity = tank.GetIdentity(),
            .source = tank.GetLink()->GetIdentity(),
            .name = tank.Name().GetText()->GetString(),
            .waterType = tank.GetWaterType(),
            .shape = tank.GetShape().ToRecord(),
            .colourValues = tank.GetColourValues(),
            .valuePair = tank.GetValuePair(),
            .lighting = tank.GetLighting().ToSnapshot(),
            .records = SaveRecords(tank),
            .serviceState = tank.GetService().ExportState(),
            .origin = tank.GetOrigin(),
            .equipment = startWithEmptyEquipment ? TankEquipmentSnapshot() : tank.GetEquipment().ExportSnapshot(),
            .version = SaveVersion};
}

void TankSnapshot::Reidentify(IGameState& owner) {
    identity = owner.NewIdentity(IdentityKind::Tank);
    for (auto& wall : records.wallBackgrounds) wall.AdoptOwner(owner);
}

void TankSnapshot::MarkOrigin(TankOrigin newOrigin, IGameState& owner) {
    origin = newOrigin;
    Reidentify(owner);
}

void TankSnapshot::MarkBuiltIn(const TypedValue& fixedIdentity) {
    identity = fixedIdentity;
    origin = TankOrigin::BuiltIn;
}

TankColourValues TankSnapshot::GetColourValuesUpgraded(const IGameState& owner) const {
    if (version >= FirstVersionWithColourValues) return colourValues;
    auto link = owner.Context().Resolve<ModuleLinks>().Find<TankData>(source);
    if (!link) return colourValues;
    return TankColourValues::FromDefinition(*link->GetOrCreate()->colours, TankShape::FromRecord(shape).GetEquipmentShape());
}

}
