/*
 * Keeps a colour, its hue, saturation and brightness, and up to three sliders in step. A moved
 * slider rebuilds the colour from the three values; a colour that is set goes the opposite way.
 */
#include "engine/ui/widgets/ColorPicker.h"

namespace engine {

void ColorPicker::Start() {
    for (auto& slider : {hueSlider, saturationSlider, brightnessSlider})
        if (slider) slider->onValueChanged.Add(game::Bind<&ColorPicker::OnSliderMoved>(this));
    ShowColor();
}

void ColorPicker::SetCurrentColor(const Color& color) {
    if (color == color_) return ShowColor();   // the sliders may not have shown it yet
    color_ = color;
    auto [hue, saturation, brightness] = Color::RGBToHSV(color);
    // Black has neither saturation nor hue, and a grey has no hue, so the earlier values stay for
    // when the colour returns.
    if (brightness > 0) hsv_.y = saturation;
    if (brightness > 0 && saturation > 0) hsv_.x = hue;
    hsv_.z = brightness;
    ShowColor();
    onColorChanged.Raise(color_);
}

void ColorPicker::OnSliderMoved(float /*value*/) {
    if (hueSlider) hsv_.x = hueSlider->Value();
    if (saturationSlider) hsv_.y = saturationSlider->Value();
    if (brightnessSlider) hsv_.z = brightnessSlider->Value();
    auto color = Color::HSVToRGB(hsv_.x, hsv_.y, hsv_.z);
    color.a = color_.a;
    // Turning the hue of a grey is remembered in `hsv_` but changes no colour, so nobody is
    // notified.
    if (color == color_) return;
    color_ = color;
    if (preview) preview->SetColor(color_);
    onColorChanged.Raise(color_);
}

void ColorPicker::ShowColor() {
    // A notification here would run `OnSliderMoved`, which would read the sliders that aren't set
    // yet back into `hsv_`.
    if (hueSlider) hueSlider->SetValueWithoutNotify(hsv_.x);
    if (saturationSlider) saturationSlider->SetValueWithoutNotify(hsv_.y);
    if (brightnessSlider) brightnessSlider->SetValueWithoutNotify(hsv_.z);
    if (preview) preview->SetColor(color_);
}

}
