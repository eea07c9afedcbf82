/*
 * Declares a panel component whose public fields hold the widgets that Open creates, so that Start
 * and the two private handlers can reach the sliders and their texts.
 */
#pragma once
#include "ui/kit/Box.h"

namespace game {

/// What a keeper sets for a tank.
class TankPanel : public engine::Component {
public:
    Ref<engine::InputField> name;
    Ref<engine::Dropdown> water;
    Ref<engine::Slider> temperature;
    Ref<engine::TextGraphic> temperatureText;
    Ref<engine::Slider> light;
    Ref<engine::TextGraphic> lightText;
    Ref<engine::Toggle> night;

    static Ref<TankPanel> Open(engine::Transform& canvas);
    void Start() override;

private:
    void OnTemperatureChanged(float degrees);
    void OnLightChanged(float percent);
};

}
