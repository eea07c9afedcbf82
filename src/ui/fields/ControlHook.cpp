/*
 * Attaches a hook component to a widget and reports each selection, and for text fields each
 * change of the text, to the PanelTracker as an interaction.
 */
#include "ui/fields/ControlHook.h"
#include "ui/panels/PanelTracker.h"

namespace game {

Ref<ControlHook> ControlHook::AddTo(engine::Selectable& widget) { return widget.GetGameObject().AddComponent<ControlHook>(); }

Ref<ControlHook> ControlHook::AddTo(engine::InputField& field) {
    auto hook = AddTo(static_cast<engine::Selectable&>(field));
    field.onValueChanged.Add(Bind<&ControlHook::OnTyped>(hook.Get()));
    return hook;
}

void ControlHook::OnSelect() { Context().Resolve<PanelTracker>().Interact(); }

}
