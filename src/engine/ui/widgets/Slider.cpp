/*
 * Maps a value to a fraction of a track and back. Pointer input, setters and range changes all
 * pass through Set, which rounds, clamps, stores and shows the value before it notifies. A press
 * is handled as the first step of a drag.
 */
#include "engine/ui/widgets/Slider.h"
#include "base/Numbers.h"
#include "engine/math/Mathf.h"

namespace engine {

float Slider::Fraction(float value) const { return HasRange() ? (value - min_) / (max_ - min_) : 0; }

void Slider::SetRange(float min, float max, bool wholeNumbers) {
    min_ = min;
    max_ = max;
    wholeNumbers_ = wholeNumbers;
    // Fits the old value into the new range: 5 becomes 3 when the range turns to 0 to 3.
    Set(value_, false);
}

void Slider::Set(float value, bool notify) {
    if (std::isnan(value)) return;
    if (wholeNumbers_) value = float(game::RoundHalfEven(value));
    value = HasRange() ? Mathf::Clamp(value, min_, max_) : min_;
    bool changes = value != value_;
    value_ = value;
    ShowValue();
    if (changes && notify) onValueChanged.Raise(value);
}

void Slider::ShowValue() {
    auto fraction = Fraction(value_);
    if (Alive(fill)) fill->SetAnchors({0, 0}, {fraction, 1});
    if (Alive(handle)) handle->SetAnchors({fraction, 0.5f}, {fraction, 0.5f});
}

const RectTransform& Slider::Track() const {
    auto& part = Alive(handle) ? handle : fill;
    auto track = Alive(part) ? part->GetTransform().Parent()->GetGameObject().GetComponent<RectTransform>() : nullptr;
    return track ? *track : *GetGameObject().GetComponent<RectTransform>();
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    // Remembers where the handle was gripped, so that it doesn't jump under the pointer. A press
    // beside it gives 0 and brings its centre there.
    grabOffset_ = Alive(handle) && handle->Contains(event.position) ? handle->ToLocal(event.position).x : 0;
    OnDrag(event);
}

void Slider::OnDrag(const PointerEvent& event) {
    if (event.button != MouseButton::Left || !IsInteractable() || !HasRange()) return;
    auto& track = Track();
    auto area = track.GetRect();
    // On a track from -100 with width 200, a local x of 50 is 0.75 of the way, or 7.5 in a range
    // of 0 to 10.
    if (area.width > 0) Set(Mathf::Lerp(min_, max_, (track.ToLocal(event.position).x - grabOffset_ - area.x) / area.width), true);
}

}
