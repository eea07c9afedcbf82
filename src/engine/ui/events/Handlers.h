#pragma once
#include "engine/ui/events/PointerEvent.h"
#include <string_view>

/// Components implement these to hear what pointer and keyboard do to their object. Disabled components and inactive objects get no call,
/// not even the exit or the up that would end what has begun: reset such states in `OnDisable`.
namespace engine {

// Reach the object under the pointer and all its ancestors.
struct IPointerEnterHandler : virtual game::Shared {
    virtual void OnPointerEnter(const PointerEvent& event) = 0;
};
struct IPointerExitHandler : virtual game::Shared {
    virtual void OnPointerExit(const PointerEvent& event) = 0;
};

// Reach the nearest ancestor that handles them, or the object itself.
struct IPointerDownHandler : virtual game::Shared {
    virtual void OnPointerDown(const PointerEvent& event) = 0;
};
struct IPointerUpHandler : virtual game::Shared {
    virtual void OnPointerUp(const PointerEvent& event) = 0;
};
struct IPointerClickHandler : virtual game::Shared {
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};
/// Implemented by what lies unseen over other objects. A click on it was meant for them, so the next one is no double click.
struct IPointerShield : virtual game::Shared {};

struct IBeginDragHandler : virtual game::Shared {
    virtual void OnBeginDrag(const PointerEvent& event) = 0;
};
struct IDragHandler : virtual game::Shared {
    /// Whether the smallest movement is a drag, as for sliders.
    virtual bool DragsAtOnce() const { return false; }
    virtual void OnDrag(const PointerEvent& event) = 0;
};
struct IEndDragHandler : virtual game::Shared {
    virtual void OnEndDrag(const PointerEvent& event) = 0;
};
/// The object under the pointer when a drag ends over it.
struct IDropHandler : virtual game::Shared {
    virtual void OnDrop(const PointerEvent& event) = 0;
};
struct IScrollHandler : virtual game::Shared {
    virtual void OnScroll(const PointerEvent& event) = 0;
};

// Reach the selected object.
struct ISelectHandler : virtual game::Shared {
    /// Whether a press selects the object.
    virtual bool CanBeSelected() const { return true; }
    virtual void OnSelect() = 0;
};
struct IDeselectHandler : virtual game::Shared {
    virtual void OnDeselect() = 0;
};
/// In each frame.
struct IUpdateSelectedHandler : virtual game::Shared {
    virtual void OnUpdateSelected() = 0;
};
/// An arrow key.
struct IMoveHandler : virtual game::Shared {
    virtual void OnMove(const Vector2& direction) = 0;
};
/// Return.
struct ISubmitHandler : virtual game::Shared {
    virtual void OnSubmit() = 0;
};
/// Escape.
struct ICancelHandler : virtual game::Shared {
    virtual void OnCancel() = 0;
};

/// Gets all keys and the typed text while it is selected, in place of `OnMove`, `OnSubmit` and `OnCancel`.
struct ITypingHandler : virtual game::Shared {
    virtual void OnText(std::string_view text) = 0;
    virtual void OnKey(const KeyEvent& event) = 0;
};

}
