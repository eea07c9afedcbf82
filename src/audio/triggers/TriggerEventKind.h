#pragma once
#include <cstdint>

namespace game {

/// What can happen to a trigger's scene object.
enum class TriggerEventKind : std::uint8_t {
    Start,
    BecameVisible,   ///< a camera draws the object's renderer, after a frame in which none did
    BecameInvisible,
    Enable,
    Disable,
    HierarchyChanged,
    LayerChanged,
    ParticleCollision,   ///< particles of a system on the object have hit another object
    CustomEvent,
    AnimatorState,   ///< the animator on the object has entered a watched state

    // Messages of an `engine::ColliderPointer`, with `uiMode` off.
    PointerEnter,
    PointerExit,
    PointerClick,
    PointerPress,     ///< keeps the sound that it starts until the release
    PointerRelease,   ///< of a press on the object, wherever the pointer is by then

    // Messages of an object pool, with `handlesPooling`.
    Spawned,
    Despawned,

    // Messages of a control that is none of the engine's widgets, with `handlesControls`.
    ControlClicked,
    ControlPressed,
    ControlReleased,
    ControlEntered,
    ControlLeft,

    // The engine's widgets on the object.
    SliderChanged,
    ButtonClicked,
    ToggleChanged,

    // What the interface reports to an object on a canvas, with `uiMode` on.
    UiPointerEnter,
    UiPointerExit,
    UiPointerDown,
    UiPointerUp,
    UiPointerClick,
    UiBeginDrag,
    UiDrag,
    UiEndDrag,
    UiDrop,
    UiScroll,
    UiSelect,
    UiDeselect,
    UiUpdateSelected,
    UiMove,
    UiSubmit,
    UiCancel,
};

}
