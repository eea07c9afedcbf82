#pragma once
#include "engine/input/InputSystem.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/text/TextGraphic.h"
#include "player/demos/Demos.h"
#include "player/demos/living/Showing.h"

namespace game {

/// Uses the interface as a player does.
struct Hand {
    engine::InputSystem& input = engine::InputSystem::Current();

    void MoveTo(const engine::Component& part) {
        auto corners = part.GetGameObject().GetComponent<engine::RectTransform>()->GetWorldCorners();
        input.FeedPointer(engine::Vector2(corners[0] + corners[2]) / 2);
        RunUnseenFor(DemoFrameSeconds);
    }
    void Click(const engine::Component& part) {
        MoveTo(part);
        for (bool held : {true, false}) {
            input.FeedButton(engine::MouseButton::Left, held);
            RunUnseenFor(DemoFrameSeconds);
        }
    }
    /// Clicks the part of an open screen that shows this text.
    void Click(const engine::GameObject& screens, std::string_view text) {
        for (auto& label : screens.GetComponentsInChildren<engine::TextGraphic>())
            if (label->GetText() == text) return Click(*label);
        throw InvalidOperationError("No screen says \"" + std::string(text) + "\".");
    }
    /// Between pixels of the screen.
    void Drag(const engine::Vector2& from, const engine::Vector2& to) {
        input.FeedPointer(from);
        RunUnseenFor(DemoFrameSeconds);
        input.FeedButton(engine::MouseButton::Left, true);
        RunUnseenFor(DemoFrameSeconds);
        input.FeedPointer(to);
        RunUnseenFor(DemoFrameSeconds);
        input.FeedButton(engine::MouseButton::Left, false);
        RunUnseenFor(DemoFrameSeconds);
    }
    void Scroll(float notches) {
        input.FeedWheel(notches);
        RunUnseenFor(0.5f);
    }
    void Type(std::string_view text) {
        input.FeedText(text);
        RunUnseenFor(0.2f);
    }
};

}
