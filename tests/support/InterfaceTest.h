#pragma once
#include "engine/input/InputSystem.h"
#include "engine/ui/InterfaceSystem.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Image.h"
#include "support/PictureTest.h"

namespace engine {

/// A fixture with a canvas, on a screen where a unit is a pixel unless the test asks for another size:
///
///     auto& part = Add("Part", {100, 60}, {20, 0});   // 100 by 60 units, 20 to the right of the middle
///     auto button = part.AddComponent<Button>();
///     Click(part);
///
/// Each input runs frames until the handlers have had their calls. Pictures are quicker with a small screen.
struct InterfaceTest : PictureTest {
    static constexpr float FrameSeconds = 1 / 60.0f;

    explicit InterfaceTest(int width = 1920, int height = 1080) {
        graphics.ResizeScreen(width, height);
        canvasObject->AddComponent<RectTransform>();
        canvas = canvasObject->AddComponent<Canvas>();
    }

    /// Makes an object with a rectangle in the middle of its parent, which is the canvas unless another one is given.
    GameObject& Add(const char* name, const Vector2& size, const Vector2& position = {}, GameObject* parent = nullptr) {
        auto object = New<GameObject>(name, &(parent ? parent : canvasObject.Get())->GetTransform());
        auto rect = object->AddComponent<RectTransform>();
        rect->SetSizeDelta(size);
        rect->SetAnchoredPosition(position);
        return *object;
    }
    /// The same with an image, which takes the pointer.
    GameObject& AddImage(const char* name, const Vector2& size, const Vector2& position = {}, const Color& color = Color::white,
                         GameObject* parent = nullptr) {
        auto& object = Add(name, size, position, parent);
        object.AddComponent<Image>()->SetColor(color);
        return object;
    }

    void Run(int frames = 1) { world.RunFrames(frames, FrameSeconds); }
    void RunFor(float seconds) { Run(Mathf::CeilToInt(seconds / FrameSeconds)); }

    /// In pixels of the screen.
    static Vector2 CenterOf(const GameObject& object) {
        auto rect = object.GetComponent<RectTransform>();
        return Vector2(rect->GetTransform().TransformPoint(Vector3(rect->GetRect().Center())));
    }
    void MoveTo(const Vector2& screenPoint) {
        input.FeedPointer(screenPoint);
        Run();
    }
    void MoveTo(const GameObject& object) {
        Run();   // what is new takes the pointer once it has been drawn, and stacks lay it out before that
        MoveTo(CenterOf(object));
    }
    void Press(MouseButton button = MouseButton::Left) {
        input.FeedButton(button, true);
        Run();
    }
    void Release(MouseButton button = MouseButton::Left) {
        input.FeedButton(button, false);
        Run();
    }
    void Click(const GameObject& object, MouseButton button = MouseButton::Left) {
        MoveTo(object);
        Press(button);
        Release(button);
    }
    void Scroll(float notches) {
        input.FeedWheel(notches);
        Run();
    }
    void Type(std::string_view text) {
        input.FeedText(text);
        Run();
    }
    /// Presses and releases the key while the others are held.
    void Type(KeyCode key, std::initializer_list<KeyCode> held = {}) {
        for (auto other : held) input.FeedKey(other, true);
        input.FeedKey(key, true);
        input.FeedKey(key, false);
        for (auto other : held) input.FeedKey(other, false);
        Run(2);
    }

    InputSystem& input = InputSystem::Current();
    InterfaceSystem& interface = InterfaceSystem::Current();
    EventSystem& events = interface.events;
    Ref<GameObject> canvasObject = New<GameObject>("Canvas");
    Ref<Canvas> canvas;
};

}
