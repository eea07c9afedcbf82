#pragma once
#include "records/ModuleRecord.h"
#include "records/money/PaidSetting.h"
#include "tank/lighting/ITankSceneModel.h"
#include "tank/lighting/LampCodes.h"
#include "tank/lighting/TankLightingSnapshot.h"

namespace game {

class LampList;

/// Round lamps over a tank. They are free, and have no name and no catalogue entry.
struct LampModule : LampCodes {
    using Record = class Lamp;
};

/// One round lamp. While it is in no list, changing a value returns Failed and the scene's operations do nothing.
class Lamp final : public ModuleRecord<LampModule>, public IFlaggedRecord {
    StatusValue<float> ValidateRadius(float value) const;
    StatusValue<float> ValidateConeAngle(float value) const;
    StatusValue<float> ValidateIntensity(float value) const;
    StatusValue<engine::Color32> ValidateColour(engine::Color32) const { return ValueStatus::Accepted; }
    ValueStatus ApplyRadius(float value);
    ValueStatus ApplyConeAngle(float value);
    ValueStatus ApplyIntensity(float value);
    ValueStatus ApplyColour(engine::Color32 value);

public:
    static constexpr PaidOperation RadiusChange{PricedChange::LampRadius, &Lamp::ValidateRadius, &Lamp::ApplyRadius};
    static constexpr PaidOperation ConeAngleChange{PricedChange::LampConeAngle, &Lamp::ValidateConeAngle, &Lamp::ApplyConeAngle};
    static constexpr PaidOperation IntensityChange{PricedChange::LampIntensity, &Lamp::ValidateIntensity, &Lamp::ApplyIntensity};
    static constexpr PaidOperation ColourChange{PricedChange::LampColour, &Lamp::ValidateColour, &Lamp::ApplyColour};

    Lamp(const Ref<IGameState>& owner, const LampSnapshot& values);
    LampSnapshot ToSnapshot() const;

    /// Returns null before the lamp is added and after it is removed.
    Ref<LampList> List() const;
    /// Returns -1 while the lamp is in no list.
    int Index() const;

    const engine::Vector2& Position() const { return position_; }
    /// Keeps where the scene has put the lamp. Refuses a position that is infinite or NaN, which could not be saved.
    ValueStatus SetPosition(const engine::Vector2& position);
    IObservableProperty<ItemState>& Flag() override { return state_; }
    void SetFlag(ItemState state) override { state_.Set(state); }

    /// Returns the object that shows the lamp, or null.
    Ref<Shared> GetSceneObject() const;
    void Drag(DragPhase phase, int pointer, const engine::Vector3& point);
    /// The mark outlasts the object that shows it.
    void SetMarked(bool isMarked);
    bool IsMarked() const { return isMarked_; }

    PaidSetting<RadiusChange> radius;
    PaidSetting<ConeAngleChange> coneAngle;
    PaidSetting<IntensityChange> intensity;
    PaidSetting<ColourChange> colour;

private:
    friend class LampList;

    WeakRef<LampList> list_;
    engine::Vector2 position_;
    ObservableValue<ItemState> state_;
    bool isMarked_ = false;
};

}
