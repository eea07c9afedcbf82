#pragma once
#include "base/Event.h"
#include "engine/math/Color.h"
#include "engine/ui/widgets/Slider.h"

namespace engine {

/// Chooses a colour by hue, saturation and brightness. A grey keeps the hue that was chosen before.
class ColorPicker : public Component {
public:
    game::Event<const Color&> onColorChanged;
    // Parts of the prefab, with ranges from 0 to 1; each may be missing.
    Ref<Slider> hueSlider;
    Ref<Slider> saturationSlider;
    Ref<Slider> brightnessSlider;
    Ref<Graphic> preview;

    const Color& CurrentColor() const { return color_; }
    /// An equal colour notifies nobody.
    void SetCurrentColor(const Color& color);

    void Start() override;

private:
    void OnSliderMoved(float value);
    void ShowColor();

    Color color_ = Color::white;
    Vector3 hsv_{0, 0, 1};   ///< hue, saturation, brightness: 0 to 1
};

}
