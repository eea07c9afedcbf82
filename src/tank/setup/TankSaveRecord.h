#pragma once
#include "core/ObservableValue.h"
#include "records/naming/FieldBinding.h"
#include "tank/setup/TankConfig.h"

namespace game {

class ITank;

/// A tank that the player is setting up: its name, its type of water and its shape can be edited until it is created.
class TankSaveRecord final : public IBoundField {
public:
    TankSaveRecord(ServiceContainer& context, TankConfig config);
    TankSaveRecord(const TankSaveRecord&) = delete;
    TankSaveRecord& operator=(const TankSaveRecord&) = delete;

    RecordKind Kind() const override { return RecordKind::Tank; }
    FieldBinding& Name() { return name_; }

    WaterType GetWaterType() const { return config_.waterType; }
    void SetWaterType(WaterType type) { config_.waterType = type; }

    IObservableProperty<TankShape>& ShapeValue() { return shape_; }
    void SetShape(const TankShape& shape) { shape_.Set(shape); }

    /// Returns the values as they are edited.
    TankConfig ToConfig() const;
    /// A tank whose water is simulated gets its starter records. If that is salt water, it is filled at `startSalinity`, if there is one.
    Ref<ITank> CreateTank(const Ref<IGameState>& owner, std::optional<double> startSalinity = {}) const;

private:
    TankConfig config_;
    ObservableValue<TankShape> shape_;
    FieldBinding name_;
};

}
