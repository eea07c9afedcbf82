#pragma once
#include "engine/ui/events/Handlers.h"
#include <array>
#include <vector>

namespace engine {

/// Turns pointer, wheel and keys into calls to the handlers of the objects on canvases, once a frame before the components' `Update`.
///
/// The topmost object under the pointer gets the calls. A press selects the nearest selectable ancestor, or nothing. After 8 pixels a press is a drag;
/// if another object handles the drag, the pressed one gets its up and no click. At a release the order is up, click, drop, end of the drag.
/// Each mouse button has its own press.
///
/// The second press of a double click reaches only the object that got the first. Where that one has opened or closed something, it is ignored.
class EventSystem {
public:
    static constexpr double DoubleClickTime = 0.5;   ///< the most seconds between its presses; long frames count as short ones

    /// That of the current world.
    static EventSystem& Current();

    /// Null selects nothing.
    void Select(GameObject* object);
    GameObject* Selected() const;
    /// Ends press, drag and hover: their objects get the up, the end and the exit, but neither a click nor a drop.
    void Reset();

    /// Call it when a click makes the same object act on something else. The second press of a double click is ignored then, too.
    void IgnoreDoubleClick();

    /// Whether a text field has the keyboard. The game's own keys are off then.
    /// Also true for the rest of the frame whose key ended it, so that Escape leaves the field and nothing else.
    bool IsTyping() const;
    /// Whether an object on a canvas takes the pointer. The clicks on the scene are off then.
    bool IsPointerOverInterface() const { return Hovered() != nullptr; }
    /// The topmost object under the pointer, or null.
    GameObject* Hovered() const;

private:
    friend class InterfaceSystem;
    struct Press {
        PointerEvent event;
        WeakRef<GameObject> pressed;   ///< gets the up, and the click if the pointer is still over it

        // These outlast the press: the next one may be the second of a double click.
        WeakRef<GameObject> receiver;   ///< what was pressed
        double time = -INFINITY;        ///< when the button went down; never if the press did nothing
    };
    void Update();
    void Hover(const PointerEvent& event);
    void UpdateButton(MouseButton button, const PointerEvent& pointer);
    void BeginPress(Press& press, MouseButton button, const PointerEvent& pointer);
    void BeginDrag(Press& press);
    void EndPress(Press& press);
    /// Returns the press as it was. Nothing is held or dragged any more.
    static Press Finish(Press& press);
    void SendKeys();
    void SendKey(GameObject& selected, const KeyEvent& event);

    std::array<Press, 3> presses_;
    WeakRef<GameObject> hovered_;
    std::vector<WeakRef<GameObject>> entered_;   ///< the hovered object and its ancestors: each gets an exit
    WeakRef<GameObject> selected_;
    Vector2 pointer_;
    double time_ = 0;         ///< in seconds
    bool hasTyped_ = false;   ///< a text field got a key in this frame
};

}
