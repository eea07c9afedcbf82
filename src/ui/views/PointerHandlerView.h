#pragma once
#include "engine/ui/layout/RectTransform.h"
#include "ui/panels/HoverView.h"
#include <optional>

namespace game {

enum class PointerButton : std::uint8_t { Left, Right };

/// Where a drag or a click is.
struct PointerPlace {
    PointerButton button{};
    engine::Vector3 position;   ///< where the view would be if it had followed the pointer since the drag began
    engine::Vector2 local;      ///< the same in the units of `PointerHandlerView::space`
    engine::Vector2 pointer;    ///< in pixels of the screen
};

/// Base of what the player drags or clicks with either button: handles, frames, movable parts. The view doesn't move by itself.
class PointerHandlerView :
    public HoverView,
    public engine::IPointerClickHandler,
    public engine::IPointerDownHandler,
    public engine::IPointerUpHandler,
    public engine::IBeginDragHandler,
    public engine::IDragHandler,
    public engine::IEndDragHandler {
public:
    /// Returns nothing for the middle button, which has no meaning here.
    static std::optional<PointerButton> ButtonOf(const engine::PointerEvent& event);

    Ref<engine::RectTransform> space;   ///< empty: the parent's

    bool IsDragging() const { return isDragging_; }

    /// Begins a drag without a pointer, for callers that move the view themselves.
    void BeginDragAt(PointerButton button, const engine::Vector2& pointer);
    void DragTo(PointerButton button, const engine::Vector2& pointer) { OnDragMoved(PlaceOf(button, pointer)); }
    void EndDragAt(PointerButton button, const engine::Vector2& pointer) { OnDragEnded(PlaceOf(button, pointer)); }
    /// The rest of the movement is ignored.
    void CancelDrag() { isDragging_ = false; }

    void OnBeginDrag(const engine::PointerEvent& event) final;
    void OnDrag(const engine::PointerEvent& event) final;
    void OnEndDrag(const engine::PointerEvent& event) final;
    void OnPointerClick(const engine::PointerEvent& event) final;
    void OnPointerDown(const engine::PointerEvent& event) final;
    void OnPointerUp(const engine::PointerEvent& event) final;
    void OnDisable() override;

protected:
    virtual bool CanDrag(PointerButton button) const = 0;
    virtual void OnDragBegan(const PointerPlace& place) = 0;
    virtual void OnDragMoved(const PointerPlace& place) = 0;
    /// Called before `OnDragEnded` when the player lets the view go, but not for `EndDragAt`.
    virtual void OnDragEnding() {}
    virtual void OnDragEnded(const PointerPlace& place) = 0;
    virtual void OnClicked(const PointerPlace& place) = 0;
    virtual void OnPressed(const PointerPlace&) {}
    virtual void OnReleased(const PointerPlace&) {}

private:
    /// The button of a running drag.
    std::optional<PointerButton> DraggedButton(const engine::PointerEvent& event) const;
    PointerPlace PlaceOf(PointerButton button, const engine::Vector2& pointer) const;

    bool isDragging_ = false;
    engine::Vector3 originPosition_;   ///< of the view, when the drag began
    engine::Vector2 originPointer_;
};

}
