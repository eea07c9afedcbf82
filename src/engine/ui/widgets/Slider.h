#pragma once
#include "base/Event.h"
#include "engine/ui/widgets/Selectable.h"

namespace engine {

/// A value on a track. Pressing and dragging change it; keys never do.
class Slider : public Selectable, public IDragHandler {
public:
    game::Event<float> onValueChanged;
    Ref<RectTransform> fill;     ///< stretched from the track's start to the value; may be empty
    Ref<RectTransform> handle;   ///< moved along its parent, the track

    /// Clamps the value without notifying. An empty, reversed or endless range keeps the handle at the start.
    void SetRange(float min, float max, bool wholeNumbers = false);
    float Value() const { return value_; }
    void SetValue(float value) { Set(value, true); }
    void SetValueWithoutNotify(float value) { Set(value, false); }

    void OnPointerDown(const PointerEvent& event) override;
    bool DragsAtOnce() const override { return true; }
    void OnDrag(const PointerEvent& event) override;

protected:
    /// Clamps and rounds the value, shows it, and raises `onValueChanged` if it differs from the present one.
    virtual void Set(float value, bool notify);

private:
    bool HasRange() const { return max_ > min_ && std::isfinite(max_ - min_); }
    float Fraction(float value) const;
    const RectTransform& Track() const;
    void ShowValue();

    float min_ = 0;
    float max_ = 1;
    bool wholeNumbers_ = false;
    float value_ = 0;
    float grabOffset_ = 0;   ///< from the handle's centre to where it was pressed
};

}
