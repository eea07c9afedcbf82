#pragma once
#include "engine/input/InputSystem.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/text/TextGraphic.h"
#include "engine/ui/widgets/Slider.h"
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
        Press(DemoFrameSeconds);
    }
    /// At a pixel of the screen.
    void Click(const engine::Vector2& point) {
        input.FeedPointer(point);
        RunUnseenFor(DemoFrameSeconds);
        Press(DemoFrameSeconds);
    }
    /// Holds the left button for so many seconds.
    void Press(float seconds) {
        input.FeedButton(engine::MouseButton::Left, true);
        RunUnseenFor(seconds);
        input.FeedButton(engine::MouseButton::Left, false);
        RunUnseenFor(DemoFrameSeconds);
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
    /// Drags the slider's handle to this fraction of its track.
    void Slide(const engine::Slider& slider, float fraction) {
        auto centre = [](const engine::RectTransform& part) {
            auto corners = part.GetWorldCorners();
            return engine::Vector2(corners[0] + corners[2]) / 2;
        };
        const auto from = centre(*slider.handle);
        const auto track = slider.handle->GetTransform().Parent()->GetGameObject().GetComponent<engine::RectTransform>()->GetWorldCorners();
        Drag(from, {engine::Mathf::Lerp(track[0].x, track[2].x, fraction), from.y});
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
