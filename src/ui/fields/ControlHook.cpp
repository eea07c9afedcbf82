#include "ui/fields/ControlHook.h"
#include "engine/input/InputSystem.h"
#include "ui/panels/PanelTracker.h"

namespace game {

Ref<ControlHook> ControlHook::AddTo(engine::Selectable& widget) { return widget.GetGameObject().AddComponent<ControlHook>(); }

Ref<ControlHook> ControlHook::AddTo(engine::InputField& field) {
    auto hook = AddTo(static_cast<engine::Selectable&>(field));
    field.onValueChanged.Add(Bind<&ControlHook::OnTyped>(hook.Get()));
    return hook;
}

void ControlHook::Update() {
    using enum engine::KeyCode;
    auto isHeld = [](engine::KeyCode key) { return engine::InputSystem::Current().Key(key).IsHeld(); };
    if (isMoving_ && std::ranges::none_of(std::array{LeftArrow, RightArrow, UpArrow, DownArrow}, isHeld)) EndMove();
}

void ControlHook::EndMove() {
    if (!isMoving_) return;
    isMoving_ = false;
    released.Raise();
}

void ControlHook::OnSelect() { Context().Resolve<PanelTracker>().Interact(); }

}
