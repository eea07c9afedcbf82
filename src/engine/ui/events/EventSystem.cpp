#include "engine/ui/events/EventSystem.h"
#include "engine/input/InputSystem.h"
#include "engine/ui/InterfaceSystem.h"
#include "engine/ui/canvas/Canvas.h"

namespace engine {

namespace {

constexpr float DragDistance = 8;   // pixels
/// What a frame counts at most between two clicks, in seconds. Nobody sees what a click has opened before its frame ends.
constexpr float LongestFrame = 0.25f;

GameObject* ParentOf(const GameObject& object) {
    auto parent = object.GetTransform().Parent();
    return parent ? &parent->GetGameObject() : nullptr;
}

/// Returns the object, or null once it is destroyed.
GameObject* LivingObject(const WeakRef<GameObject>& reference) {
    auto object = reference.Peek();
    return Alive(object) ? object : nullptr;
}

template <class T> bool IsRunning(const Ref<T>& handler) {
    auto component = dynamic_cast<const Component*>(handler.Get());
    return Alive(component) && component->IsActiveAndEnabled();
}

/// Returns the running component that handles T, or an empty reference.
template <class T> Ref<T> HandlerOn(const GameObject* object) {
    if (!Alive(object)) return {};
    for (auto& handler : object->GetComponents<T>())
        if (IsRunning(handler)) return handler;
    return {};
}

/// Returns the object itself or its nearest ancestor that handles T, or null.
template <class T> GameObject* FindReceiver(GameObject* object) {
    while (object && !HandlerOn<T>(object)) object = ParentOf(*object);
    return object;
}

/// Returns the object that a press on the target selects, or null.
GameObject* FindSelectable(GameObject* target) {
    auto object = FindReceiver<ISelectHandler>(target);
    return object && HandlerOn<ISelectHandler>(object)->CanBeSelected() ? object : nullptr;
}

/// Returns the text field that follows in the tree, or precedes, and that the pointer could reach too; null if there is none.
GameObject* FindNextField(const GameObject& from, bool backwards) {
    auto canvas = from.GetComponentInParent<Canvas>();
    if (!canvas) return nullptr;
    std::vector<GameObject*> fields;
    for (auto& handler : canvas->GetGameObject().GetComponentsInChildren<ITypingHandler>())
        if (IsRunning(handler)) fields.push_back(&dynamic_cast<Component&>(*handler).GetGameObject());
    if (backwards) std::ranges::reverse(fields);
    std::rotate(fields.begin(), std::ranges::find(fields, &from), fields.end());
    for (auto field : fields) {
        if (field == &from) continue;
        auto corners = field->GetComponent<RectTransform>()->GetWorldCorners();
        auto center = Vector2(corners[0] + corners[2]) / 2;
        if (FindSelectable(InterfaceSystem::Current().FindObjectAt(center)) == field) return field;
    }
    return nullptr;
}

/// Calls the running components that handle T. The calls may destroy the object.
template <class T, class... A> void Call(GameObject* object, void (T::*method)(A...), std::type_identity_t<A>... arguments) {
    if (!Alive(object)) return;
    for (auto& handler : object->GetComponents<T>())
        if (IsRunning(handler)) Debug::Contain(typeid(*handler), [&] { (handler.Get()->*method)(arguments...); });
}

}

EventSystem& EventSystem::Current() { return InterfaceSystem::Current().events; }

GameObject* EventSystem::Selected() const { return LivingObject(selected_); }

GameObject* EventSystem::Hovered() const { return LivingObject(hovered_); }

bool EventSystem::IsTyping() const { return hasTyped_ || HandlerOn<ITypingHandler>(Selected()); }

void EventSystem::Select(GameObject* object) {
    auto previous = Selected();
    if (previous == object) return;
    selected_ = object;
    Call(previous, &IDeselectHandler::OnDeselect);
    if (Selected() == object) Call(object, &ISelectHandler::OnSelect);   // unless the handler has selected something else
}

void EventSystem::Reset() {
    for (auto& press : presses_) {
        auto ended = Finish(press);
        Call(LivingObject(ended.pressed), &IPointerUpHandler::OnPointerUp, ended.event);
        if (ended.event.dragging) Call(LivingObject(ended.event.dragged), &IEndDragHandler::OnEndDrag, ended.event);
    }
    Hover({.position = pointer_});
}

void EventSystem::IgnoreDoubleClick() {
    for (auto& press : presses_) press.receiver = nullptr;
}

void EventSystem::Update() {
    time_ += std::min(World::Current().clock.unscaledDeltaTime, LongestFrame);
    auto& input = InputSystem::Current();
    auto delta = input.Pointer() - pointer_;
    pointer_ = input.Pointer();
    PointerEvent event{.position = pointer_, .delta = delta, .wheel = input.WheelNotches()};
    event.target = InterfaceSystem::Current().FindObjectAt(pointer_);
    Hover(event);
    for (auto button : {MouseButton::Left, MouseButton::Right, MouseButton::Middle}) UpdateButton(button, event);
    if (event.wheel != 0) Call(FindReceiver<IScrollHandler>(LivingObject(event.target)), &IScrollHandler::OnScroll, event);

    if (auto selected = Selected(); selected && !selected->IsActiveInHierarchy()) selected_ = nullptr;
    Call(Selected(), &IUpdateSelectedHandler::OnUpdateSelected);
    SendKeys();
}

void EventSystem::Hover(const PointerEvent& event) {
    auto target = LivingObject(event.target);
    bool isUnchanged = target ? target == Hovered() : entered_.empty();
    if (isUnchanged) return;
    auto previous = entered_;
    std::vector<WeakRef<GameObject>> present;
    for (auto object = target; object; object = ParentOf(*object)) present.emplace_back(object);
    hovered_ = target;
    entered_ = present;

    auto isIn = [](auto& objects, auto& object) { return std::ranges::find(objects, object) != objects.end(); };
    for (auto& object : previous)
        if (!isIn(present, object)) Call(LivingObject(object), &IPointerExitHandler::OnPointerExit, event);
    for (auto& object : present)
        if (!isIn(previous, object)) Call(LivingObject(object), &IPointerEnterHandler::OnPointerEnter, event);
}

void EventSystem::UpdateButton(MouseButton button, const PointerEvent& pointer) {
    auto state = InputSystem::Current().Button(button);
    auto& press = presses_[std::size_t(button)];
    if (state.WentDown()) return BeginPress(press, button, pointer);
    if (!state.IsHeld() && !state.WentUp()) return;
    press.event.position = pointer.position;
    press.event.delta = pointer.delta;
    press.event.target = pointer.target;
    // A press that goes further than a hand trembles is no click. The next one is a first click again.
    if (Vector2::Distance(pointer.position, press.event.pressPosition) > DragDistance) press.time = -INFINITY;
    if (state.IsHeld()) BeginDrag(press);
    if (press.event.dragging && press.event.delta != Vector2())
        Call(LivingObject(press.event.dragged), &IDragHandler::OnDrag, PointerEvent(press.event));
    if (state.WentUp()) EndPress(press);
}

void EventSystem::BeginPress(Press& press, MouseButton button, const PointerEvent& pointer) {
    auto pressed = FindReceiver<IPointerDownHandler>(LivingObject(pointer.target));
    if (!pressed) pressed = FindReceiver<IPointerClickHandler>(LivingObject(pointer.target));
    bool isRepeated =
        time_ - press.time < DoubleClickTime && Vector2::Distance(press.event.pressPosition, pointer.position) <= DragDistance;
    if (isRepeated && press.receiver.Peek() != pressed) return;

    int clickCount = isRepeated ? press.event.clickCount + 1 : 1;
    bool doesSomething = pressed && !HandlerOn<IPointerShield>(pressed);
    press = {.event = pointer, .pressed = pressed, .receiver = pressed, .time = doesSomething ? time_ : -INFINITY};
    press.event.button = button;
    press.event.pressPosition = pointer.position;
    press.event.clickCount = clickCount;

    Select(FindSelectable(LivingObject(pointer.target)));
    press.event.dragged = FindReceiver<IDragHandler>(LivingObject(pointer.target));
    Call(LivingObject(press.pressed), &IPointerDownHandler::OnPointerDown, PointerEvent(press.event));
}

void EventSystem::BeginDrag(Press& press) {
    auto dragged = LivingObject(press.event.dragged);
    if (!dragged || press.event.dragging) return;
    auto handler = HandlerOn<IDragHandler>(dragged);
    auto distance = handler && handler->DragsAtOnce() ? 0 : DragDistance;
    if (Vector2::Distance(press.event.position, press.event.pressPosition) <= distance) return;
    press.event.dragging = true;
    auto event = press.event;   // the calls may reset the press
    auto pressed = press.pressed;
    if (pressed.Peek() != dragged) {
        press.pressed = nullptr;
        Call(LivingObject(pressed), &IPointerUpHandler::OnPointerUp, event);
    }
    Call(dragged, &IBeginDragHandler::OnBeginDrag, event);
}

EventSystem::Press EventSystem::Finish(Press& press) {
    auto finished = press;
    press.pressed = nullptr;
    press.event.dragging = false;
    press.event.dragged = nullptr;
    return finished;
}

void EventSystem::EndPress(Press& press) {
    auto finished = Finish(press);
    auto& event = finished.event;
    auto& pressed = finished.pressed;
    Call(LivingObject(pressed), &IPointerUpHandler::OnPointerUp, event);
    auto clicked = FindReceiver<IPointerClickHandler>(LivingObject(event.target));
    if (clicked && clicked == pressed.Peek()) Call(clicked, &IPointerClickHandler::OnPointerClick, event);
    if (!event.dragging || !LivingObject(event.dragged)) return;
    Call(FindReceiver<IDropHandler>(LivingObject(event.target)), &IDropHandler::OnDrop, event);
    Call(LivingObject(event.dragged), &IEndDragHandler::OnEndDrag, event);
}

void EventSystem::SendKeys() {
    auto& input = InputSystem::Current();
    hasTyped_ = false;
    for (auto& typed : input.Typing()) {
        auto selected = Selected();
        if (!selected) break;
        hasTyped_ |= IsTyping();
        if (auto text = std::get_if<std::string>(&typed)) Call(selected, &ITypingHandler::OnText, *text);
        else SendKey(*selected, std::get<KeyEvent>(typed));
    }
    input.wantsText = HandlerOn<ITypingHandler>(Selected()) != nullptr;
}

void EventSystem::SendKey(GameObject& selected, const KeyEvent& event) {
    if (HandlerOn<ITypingHandler>(&selected)) {
        if (event.key == KeyCode::Tab) return Select(FindNextField(selected, event.shift));
        return Call(&selected, &ITypingHandler::OnKey, event);
    }
    switch (event.key) {
        case KeyCode::LeftArrow: return Call(&selected, &IMoveHandler::OnMove, -Vector2::right);
        case KeyCode::RightArrow: return Call(&selected, &IMoveHandler::OnMove, Vector2::right);
        case KeyCode::DownArrow: return Call(&selected, &IMoveHandler::OnMove, -Vector2::up);
        case KeyCode::UpArrow: return Call(&selected, &IMoveHandler::OnMove, Vector2::up);
        case KeyCode::Return: return Call(&selected, &ISubmitHandler::OnSubmit);
        case KeyCode::Escape: return Call(&selected, &ICancelHandler::OnCancel);
        default: return;
    }
}

}
