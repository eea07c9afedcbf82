#pragma once
#include "core/ContextBehaviour.h"
#include "engine/ui/widgets/InputField.h"
#include "engine/ui/widgets/Selectable.h"

namespace game {

/// Raises an event when the player has finished a change of the widget on the same object by releasing the pointer.
/// Using the widget hides the hover text.
class ControlHook final : public ContextBehaviour, public engine::IPointerUpHandler, public engine::ISelectHandler {
public:
    Event<> released;

    static Ref<ControlHook> AddTo(engine::Selectable& widget);
    /// A text field also hides the hover text with each letter.
    static Ref<ControlHook> AddTo(engine::InputField& field);

    void OnPointerUp(const engine::PointerEvent&) override { released.Raise(); }
    void OnSelect() override;

private:
    void OnTyped(const std::string&) { OnSelect(); }
};

}
