/*
 * Holds the level and colour of a single light as paid settings. Each is tied to a PaidOperation,
 * which joins a price category to a Validate method, asking the tank's definition, and an Apply
 * method, passing the value to the scene.
 */
#pragma once
#include "records/money/PaidSetting.h"
#include "tank/lighting/LightingPart.h"

namespace game {

/// The light that spans a tank without lamps.
class BarLight final : public LightingPart {
    StatusValue<float> ValidateLevel(float value) const;
    StatusValue<engine::Color32> ValidateColour(engine::Color32 value) const;
    // Doesn't check the value itself; that is left to ValidateLevel.
    void ApplyLevel(float value) { ChangeScene(&ITankSceneModel::SetBarLevel, value); }
    void ApplyColour(engine::Color32 value) { ChangeScene(&ITankSceneModel::SetBarColour, value); }

public:
    // Must be a constant, since it is the template argument of `level` below.
    static constexpr PaidOperation LevelChange{PricedChange::BarLightLevel, &BarLight::ValidateLevel, &BarLight::ApplyLevel};
    static constexpr PaidOperation ColourChange{PricedChange::BarLightColour, &BarLight::ValidateColour, &BarLight::ApplyColour};

    BarLight(const Ref<IGameState>& owner, const BarLightValues& values);

    LightingKind Kind() const override { return LightingKind::Bar; }
    BarLightValues ToValues() const;
    LightingPartValues ToPartValues() const override;

    PaidSetting<LevelChange> level;
    PaidSetting<ColourChange> colour;
};

}
