#pragma once
#include "engine/ui/events/Handlers.h"
#include <array>

namespace engine {

/// Turns pointer, wheel and keys into calls to the handlers of the objects on canvases, once a frame before the components' `Update`.
///
/// The topmost object under the pointer gets the calls. A press selects the nearest selectable ancestor, or nothing. After 8 pixels a press is a drag;
/// if another object handles the drag, the pressed one gets its up and no click. At a release the order is up, click, drop, end of the drag.
/// Each mouse button has its own press.
class EventSystem {
public:
    /// That of the current world.
    static EventSystem& Current();

    /// Null selects nothing.
    void Select(GameObject* object);
    GameObject* Selected() const { return selected_.Peek(); }
    /// Forgets press, drag and hover, without calls.
    void Reset();

    /// Whether a text field has the keyboard. The game's own keys are off then.
    bool IsTyping() const;
    /// Whether an object on a canvas takes the pointer. The clicks on the scene are off then.
    bool IsPointerOverInterface() const { return hovered_.Peek() != nullptr; }
    /// The topmost object under the pointer, or null.
    GameObject* Hovered() const { return hovered_.Peek(); }

private:
    friend class InterfaceSystem;
    struct Press {
        PointerEvent event;
        WeakRef<GameObject> pressed;
        WeakRef<GameObject> dragged;
        double clickTime = -1;
    };
    void Update();
    void Hover(GameObject* target, const PointerEvent& event);
    void UpdateButton(MouseButton button, GameObject* target);
    void SendKeys();

    std::array<Press, 3> presses_;
    WeakRef<GameObject> hovered_;
    WeakRef<GameObject> selected_;
    Vector2 pointer_;
};

}
