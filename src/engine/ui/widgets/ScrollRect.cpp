/*
 * Moves the content by an offset in units, 0 at the top, that trails a goal. SetOffset clamps the
 * goal and either jumps there or leaves LateUpdate to close the gap frame by frame. ShowContent
 * then places content and scrollbar handle, and records what it showed so that LateUpdate can skip
 * unchanged frames.
 */
#include "engine/ui/widgets/ScrollRect.h"
#include "engine/math/Mathf.h"
#include "engine/scene/Time.h"

namespace engine {

constexpr float GlideSpeed = 18;           ///< a glide covers most of its way in a tenth of a second
constexpr float MinHandleLength = 0.08f;   ///< of the scrollbar

float ScrollRect::ViewHeight() const { return GetGameObject().GetComponent<RectTransform>()->GetRect().height; }

float ScrollRect::MaxOffset() const { return std::max(0.0f, content->GetRect().height - ViewHeight()); }

void ScrollRect::SetOffset(float offset, bool glides) {
    if (std::isnan(offset)) return;
    goal_ = Mathf::Clamp(offset, 0, MaxOffset());
    if (glides) return;
    offset_ = goal_;
    ShowContent();
}

Vector2 ScrollRect::NormalizedPosition() const {
    auto max = MaxOffset();
    return {0, max > 0 ? 1 - offset_ / max : 1};
}

void ScrollRect::SetNormalizedPosition(const Vector2& position) { SetOffset((1 - position.y) * MaxOffset()); }

// Counts from the goal, not the present offset, so that notches during a glide add up.
void ScrollRect::OnScroll(const PointerEvent& event) { SetOffset(goal_ - event.wheel * wheelStep, true); }

void ScrollRect::OnBeginDrag(const PointerEvent& event) {
    dragsScrollbar_ = Alive(scrollbar) &&
                      scrollbar->GetTransform().Parent()->GetGameObject().GetComponent<RectTransform>()->Contains(event.pressPosition);
}

void ScrollRect::OnDrag(const PointerEvent& event) {
    if (event.button != MouseButton::Left) return;
    auto units = event.delta.y / GetTransform().LossyScale().y;
    // The handle moves against the content and by less: with a content of 1000 in a view of 250,
    // pulling it down 10 units scrolls by 40.
    if (dragsScrollbar_) units *= -content->GetRect().height / ViewHeight();
    SetOffset(offset_ + units);
}

void ScrollRect::LateUpdate() {
    goal_ = Mathf::Clamp(goal_, 0, MaxOffset());
    auto rest = goal_ - offset_;
    // The last half unit is taken at once, which ends the glide. The clamp keeps a long frame from
    // overshooting the goal.
    offset_ = std::abs(rest) < 0.5f ? goal_ : offset_ + rest * Mathf::Clamp01(Time::UnscaledDeltaTime() * GlideSpeed);
    if (offset_ != shownOffset_ || Vector2(ViewHeight(), content->GetRect().height) != shownSizes_) ShowContent();
}

void ScrollRect::ShowContent() {
    shownOffset_ = offset_;
    shownSizes_ = {ViewHeight(), content->GetRect().height};
    content->SetAnchoredPosition({content->AnchoredPosition().x, offset_});
    if (!Alive(scrollbar)) return;
    auto max = MaxOffset();
    scrollbar->GetGameObject().SetActive(max > 0);
    if (max == 0) return;
    // A view of 100 on a content of 2000 would give 0.05, so the handle gets 0.08; its top then
    // runs from 1 down to 0.08.
    auto length = std::max(ViewHeight() / content->GetRect().height, MinHandleLength);
    auto top = 1 - (1 - length) * offset_ / max;
    scrollbar->SetAnchors({0, top - length}, {1, top});
}

}
