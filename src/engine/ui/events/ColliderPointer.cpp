#include "engine/ui/events/ColliderPointer.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/view/Camera.h"

namespace engine {

static void Send(const WeakRef<GameObject>& object, std::string_view message) {
    if (Alive(object)) object->SendMessage(message);
}

void ColliderPointer::Update() {
    auto object = FindObject();
    Hover(object);
    if (Input::GetMouseButtonDown(MouseButton::Left)) {
        pressed_ = object;
        Send(pressed_, Press);
    }
    if (Input::GetMouseButtonUp(MouseButton::Left)) {
        auto pressed = std::exchange(pressed_, {});
        Send(pressed, Release);
        if (object && pressed.Peek() == object) Send(pressed, Click);
    }
}

void ColliderPointer::OnDisable() {
    Hover(nullptr);
    Send(std::exchange(pressed_, {}), Release);
}

GameObject* ColliderPointer::FindObject() const {
    auto camera = GetGameObject().GetComponent<Camera>();
    if (!camera || EventSystem::Current().IsPointerOverInterface()) return nullptr;
    auto hit = Physics::Raycast(camera->ScreenPointToRay(Vector2(Input::MousePosition())), Mathf::Infinity, filter);
    return hit ? &hit->collider->GetGameObject() : nullptr;
}

void ColliderPointer::Hover(GameObject* object) {
    if (hovered_.Peek() == object) return;
    auto previous = std::exchange(hovered_, object);
    Send(previous, Exit);
    Send(object, Enter);
}

}
