#pragma once
#include "engine/ui/events/Handlers.h"
#include "engine/ui/layout/RectTransform.h"

namespace engine {

/// Shows a part of its content, which hangs from its upper edge. The wheel and dragging move it.
class ScrollRect : public Component, public IScrollHandler, public IBeginDragHandler, public IDragHandler {
public:
    Ref<RectTransform> content;
    Ref<RectTransform> scrollbar;   ///< the handle, moved along its parent; may be missing
    float wheelStep = 84;           ///< units a notch

    /// Units by which the content is scrolled down.
    float Offset() const { return offset_; }
    /// Scrolls there at once, or glides. Clamped to the content.
    void SetOffset(float offset, bool glides = false);
    float MaxOffset() const;
    /// x from the left, y 1 at the top and 0 at the bottom. Only y moves anything.
    Vector2 NormalizedPosition() const;
    void SetNormalizedPosition(const Vector2& position);

    void OnScroll(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void LateUpdate() override;

protected:
    /// Moves content and scrollbar after the offset or a size has changed.
    virtual void ShowContent();
    float ViewHeight() const;

private:
    float offset_ = 0;
    float goal_ = 0;   ///< where a glide ends
    Vector2 shownSizes_{-1, -1};
    float shownOffset_ = -1;
};

}
