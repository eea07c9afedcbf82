#pragma once
#include "tank/ITank.h"
#include "tank/TankRules.h"
#include "tank/lighting/ILightingHost.h"
#include <memory>

namespace game {

class TankRecords;
struct TankSnapshot;

/// One tank: it owns its records, its lighting and its water.
class TankModel final : public ITank, public ILightingHost {
public:
    /// Creates the tank and its first records. The service is not notified: call its NotifyReady once the tank is complete.
    TankModel(const Ref<IGameState>& owner, const TankConfig& config);
    ~TankModel() override;

    /// Creates a tank and notifies its service that it is ready.
    static Ref<ITank> Create(const Ref<IGameState>& owner, const TankConfig& config);
    /// Recreates a saved tank. Returns null if its catalogue entry is unknown. Unknown records are reported and skipped.
    static Ref<ITank> Restore(const Ref<IGameState>& owner, const TankSnapshot& saved);

    const Ref<TankDefinitionLink>& GetLink() const override { return link_; }
    const TankData& GetData() const override;
    Amount Price() const override;
    /// Has the ISteamService forget the tank.
    void OnSold() override;
    /// The tank tests the water type and the shape, its service all other kinds.
    bool Test(ItemKind kind) const override;
    void CollectIdentified(IdentifiedSet& found) override;

    const TankShape& GetShape() const override { return shape_; }
    const TankValuePair& GetValuePair() const override { return valuePair_; }
    void SetValuePair(const TankValuePair& values) override;
    const TankColourValues& GetColourValues() const override { return colourValues_; }
    void SetColourValues(const TankColourValues& values) override;
    TankLighting& GetLighting() const override { return *lighting_; }
    void SetLighting(const Ref<TankLighting>& lighting) override;

    FishSet& GetFish() const override;
    DecorationSet& GetDecorations() const override;
    DressingSlot& GetDressingSlot() const override;
    GroundSlot& GetGroundSlot() const override;
    WallBackgroundSet& GetWallBackgrounds() const override;
    WaterFilterSet& GetWaterFilters() const override;
    RegulatorSet& GetRegulators() const override;
    WaterChangerSet& GetWaterChangers() const override;
    DosingUnitSet& GetDosingUnits() const override;
    SupplySet& GetSupplies() const override;
    RoomSlot& GetRoomSlot() const override;

    TankEquipment& GetEquipment() const override { return *equipment_; }
    WaterType GetWaterType() const override;
    void SetWaterType(WaterType type) override { waterType_ = type; }

    TankOrigin GetOrigin() const override { return origin_; }
    void SetOrigin(TankOrigin origin) override { origin_ = origin; }
    const ITankRules& GetRules() const override { return rules_; }
    TankListSettings& GetListSettings() const override { return *listSettings_; }
    void Release(ReleaseMode mode) override;

    const VesselShape& Shape() const override { return shape_.GetEquipmentShape(); }
    const BigInteger& Now() const override;
    bool IsWaterRunning() const override { return rules_.CheckWaterReady() == TankAvailability::Available; }
    bool HoldsFresh() const override;

private:
    const VesselShape& GetEquipmentShape() const override { return Shape(); }
    const TankLightingDefinition& GetLightingDefinition() override;
    ITankSceneModel& SceneModel() override { return GetService().SceneModel(); }
    bool CanChangeLamps() override { return rules_.CanActOnLinkedRecords() == TankAvailability::Available; }
    void OnLightChanged() override;

    Ref<TankDefinitionLink> link_;
    TankShape shape_;
    TankValuePair valuePair_;
    TankColourValues colourValues_;
    WaterType waterType_;
    TankOrigin origin_;
    TankRules rules_{this};
    std::unique_ptr<TankListSettings> listSettings_;
    std::unique_ptr<TankRecords> records_;
    Ref<TankLighting> lighting_;
    Ref<TankEquipment> equipment_;   ///< destroyed first, because its water refers to the shape and the records
};

}
