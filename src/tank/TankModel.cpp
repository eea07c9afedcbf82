/*
 * Implements a tank as the meeting point of its records, lighting, equipment and service.
 * Construction fills the members first, then attaches the lighting and adds the first records;
 * Create notifies the service only after that. Setters compare before they store, so that the
 * service or the water hears of real changes only. Several answers, such as the water type, depend
 * on whether the water is running and are worked out on each call.
 */
#include "tank/TankModel.h"
#include "api/ISteamService.h"
#include "tank/TankListSettings.h"
#include "tank/collections/TankRecords.h"
#include "tank/definition/TankData.h"
#include "tank/lighting/TankLighting.h"
#include "tank/setup/TankConfig.h"
#include "tank/water/TankWaterModel.h"

namespace game {
namespace {

/// Water counts as salt water above this salinity.
constexpr double MaxFreshSalinity = 3;

/// Files carry the type of water as the origin of a new tank. Both origins mean the player's own tank.
TankOrigin OriginOfNewTank(WaterType type) { return type == WaterType::Fresh ? TankOrigin::FromFile : TankOrigin::Created; }

}

// The initialisers run in the order in which the header declares the members, so equipment_ comes
// last and finds the shape and the records in place. The lighting is a clone, which leaves the one
// in the configuration unattached.
TankModel::TankModel(const Ref<IGameState>& owner, const TankConfig& config)
    : ITank(owner, config.choice, config.identity),
      link_(config.link),
      shape_(config.shape),
      valuePair_(config.valuePair),
      colourValues_(config.colourValues),
      waterType_(config.waterType),
      origin_(OriginOfNewTank(config.waterType)),
      listSettings_(std::make_unique<TankListSettings>(*this)),
      records_(std::make_unique<TankRecords>(*this)),
      lighting_(config.lighting->Clone(owner)),
      equipment_(New<TankEquipment>(*this, config.waterType, config.simulatesWater)) {
    lighting_->AttachTank(this);
    // Stays after the initialisers, because the rules of the records notify the service and the
    // equipment of additions.
    PopulateRecords(*this, config.seeds);
    // A null or empty name leaves the tank's name as it is.
    if (config.name && !config.name->GetString().empty()) Name().SetText(config.name);
}

// Defined here because std::unique_ptr needs the complete TankRecords to delete it, and the header
// only declares that type.
TankModel::~TankModel() = default;

Ref<ITank> TankModel::Create(const Ref<IGameState>& owner, const TankConfig& config) {
    auto tank = New<TankModel>(owner, config);
    tank->GetService().NotifyReady();
    return tank;
}

const TankData& TankModel::GetData() const { return *link_->GetOrCreate(); }

Amount TankModel::Price() const { return GetData().price; }

void TankModel::OnSold() {
    // Without the service there is nothing to forget, and the sale goes on.
    if (auto steam = Context().Find<ISteamService>()) steam->ForgetMyItem(*this);
}

bool TankModel::Test(ItemKind kind) const {
    switch (kind) {
        case ItemKind::SaltWater: return GetWaterType() == WaterType::Salt;
        case ItemKind::FreshWater: return GetWaterType() == WaterType::Fresh;
        case ItemKind::BoxShaped: return shape_.Kind() == TankShapeKind::Box;
        case ItemKind::CylinderShaped: return shape_.Kind() == TankShapeKind::Cylinder;
        default: return GetService().Test(kind);
    }
}

void TankModel::CollectIdentified(IdentifiedSet& found) {
    // The link is visited only if Add accepts the tank; the records are visited in either case.
    if (found.Add(this)) link_->CollectIdentified(found);
    ForEachCollection([&](auto& row) { row.Of(*this).ForEach([&](ICollectsIdentified& record) { record.CollectIdentified(found); }); });
}

void TankModel::SetValuePair(const TankValuePair& values) {
    if (values == valuePair_) return;
    valuePair_ = values;
    GetService().OnValuePairChanged();
}

void TankModel::SetColourValues(const TankColourValues& values) {
    if (values == colourValues_) return;
    colourValues_ = values;
    GetService().OnColourValuesChanged();
}

// The lighting must not be null. Setting the current one again has to return early: it would
// otherwise be attached and then detached by the exchange below.
void TankModel::SetLighting(const Ref<TankLighting>& lighting) {
    if (lighting == lighting_) return;
    lighting->AttachTank(this);
    // Stores the new lighting and detaches the old one in one step. The lights are rebuilt
    // afterwards, when lighting_ already holds the new object.
    std::exchange(lighting_, lighting)->AttachTank({});
    SceneModel().RebuildLights();
    OnLightChanged();
}

const TankLightingDefinition& TankModel::GetLightingDefinition() { return GetData().lighting; }

void TankModel::OnLightChanged() { equipment_->RefreshIfRunning(); }

// These getters are const for the tank only: the container they find by its type can still be
// changed by the caller.
FishSet& TankModel::GetFish() const { return records_->Get<FishSet>(); }
DecorationSet& TankModel::GetDecorations() const { return records_->Get<DecorationSet>(); }
DressingSlot& TankModel::GetDressingSlot() const { return records_->Get<DressingSlot>(); }
GroundSlot& TankModel::GetGroundSlot() const { return records_->Get<GroundSlot>(); }
WallBackgroundSet& TankModel::GetWallBackgrounds() const { return records_->Get<WallBackgroundSet>(); }
WaterFilterSet& TankModel::GetWaterFilters() const { return records_->Get<WaterFilterSet>(); }
RegulatorSet& TankModel::GetRegulators() const { return records_->Get<RegulatorSet>(); }
WaterChangerSet& TankModel::GetWaterChangers() const { return records_->Get<WaterChangerSet>(); }
DosingUnitSet& TankModel::GetDosingUnits() const { return records_->Get<DosingUnitSet>(); }
SupplySet& TankModel::GetSupplies() const { return records_->Get<SupplySet>(); }
RoomSlot& TankModel::GetRoomSlot() const { return records_->Get<RoomSlot>(); }

// Running water is judged by its salinity, so a type stored by SetWaterType has no effect here
// until the water stops. A salinity of exactly 3 is still fresh, 3.1 is salt.
WaterType TankModel::GetWaterType() const {
    if (!IsWaterRunning()) return waterType_;
    return equipment_->GetWaterBody().Value(ParameterKind::Salinity) > MaxFreshSalinity ? WaterType::Salt : WaterType::Fresh;
}

void TankModel::Release(ReleaseMode mode) {
    // The lambda takes each record by its own type, which selects the ReleaseRecord overload.
    // Through a common base type, wall backgrounds would get the empty one.
    ForEachCollection([&](auto& row) { row.Of(*this).ForEach([&](auto& record) { ReleaseRecord(record, mode); }); });
    equipment_->Release(mode);
}

const BigInteger& TankModel::Now() const { return equipment_->Now(); }

bool TankModel::HoldsFresh() const { return equipment_->ChecksOff(); }

}
