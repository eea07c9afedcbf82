#pragma once
#include "base/ValidatedValue.h"
#include "core/ObservableValue.h"
#include "records/naming/FieldBinding.h"
#include "tank/setup/TankConfig.h"

namespace game {

class ITank;

/// A tank that the player is setting up: its name, its type of water and its shape can be edited until it is created.
class TankSaveRecord final : public IBoundField {
public:
    /// Returns 0 to accept a type of water, or a code of its own to refuse it.
    using WaterTypeRule = std::function<std::uint8_t(WaterType)>;

    /// Without a rule every type of water is accepted.
    TankSaveRecord(ServiceContainer& context, TankConfig config, WaterTypeRule rule = {});
    TankSaveRecord(const TankSaveRecord&) = delete;
    TankSaveRecord& operator=(const TankSaveRecord&) = delete;

    RecordKind Kind() const override { return RecordKind::Tank; }
    FieldBinding& Name() { return name_; }

    WaterType GetWaterType() const { return WaterType(waterType_.Value()); }
    /// `CheckWaterType` and `TrySetWaterType` return the rule's result. A refusal changes nothing.
    std::uint8_t CheckWaterType(WaterType type) const { return waterType_.Check(int(type)); }
    std::uint8_t TrySetWaterType(WaterType type) { return waterType_.TrySet(int(type)); }
    /// Bypasses the rule.
    void SetWaterType(WaterType type) { waterType_.Set(int(type)); }

    IObservableProperty<TankShape>& ShapeValue() { return shape_; }
    void SetShape(const TankShape& shape) { shape_.Set(shape); }

    /// The room that the tank will stand in; null: none.
    Ref<ModuleLink<RoomData>> GetRoom() const;
    void SetRoom(const Ref<ModuleLink<RoomData>>& room);

    /// Returns the values as they are edited.
    TankConfig ToConfig() const;
    /// A tank whose water is simulated gets its starter records. If that is salt water, it is filled at `startSalinity`, if there is one.
    Ref<ITank> CreateTank(const Ref<IGameState>& owner, std::optional<double> startSalinity = {}) const;

private:
    TankConfig config_;
    ValidatedValue<std::uint8_t> waterType_;
    ObservableValue<TankShape> shape_;
    FieldBinding name_;
};

}
