#pragma once
#include "core/ContextBehaviour.h"
#include "engine/ui/widgets/InputField.h"
#include "engine/ui/widgets/Selectable.h"

namespace game {

/// Raises an event when the player has finished a change of the widget on the same object, by releasing the pointer or the arrow key that
/// moved it. Using the widget hides the hover text.
class ControlHook final :
    public ContextBehaviour,
    public engine::IPointerUpHandler,
    public engine::ISelectHandler,
    public engine::IDeselectHandler,
    public engine::IMoveHandler {
public:
    Event<> released;

    static Ref<ControlHook> AddTo(engine::Selectable& widget);
    /// A text field also hides the hover text with each letter.
    static Ref<ControlHook> AddTo(engine::InputField& field);

    void OnPointerUp(const engine::PointerEvent&) override { released.Raise(); }
    void OnSelect() override;
    void OnDeselect() override { EndMove(); }
    void OnMove(const engine::Vector2&) override { isMoving_ = true; }
    void Update() override;

private:
    void EndMove();
    void OnTyped(const std::string&) { OnSelect(); }

    bool isMoving_ = false;   ///< by an arrow key
};

}
