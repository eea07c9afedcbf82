#pragma once
#include "ui/kit/Box.h"
#include "ui/panels/HoverView.h"
#include "ui/panels/StateLook.h"

namespace game {

/// Base of rows with a value that may be off: then they are dim, ignore the pointer and explain nothing.
class ToggleView : public HoverView {
public:
    Ref<TextLabel> title;         ///< may be missing
    Ref<engine::Slider> slider;   ///< may be missing
    StateLook look;

    void SetState(bool isOn);
    bool IsOn() const { return isOn_; }

    void OnPointerEnter(const engine::PointerEvent& event) override;
    void Start() override;

private:
    void OnSliderMoved(float);

    bool isOn_ = true;
};

}
