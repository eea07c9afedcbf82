#pragma once
#include "engine/math/Vector.h"

union SDL_Event;

namespace engine {

/// Hands a key, button or wheel event to the current world's `InputSystem`. Ignores other events.
void FeedInputEvent(const SDL_Event& event);

/// Converts a position in a window, counted from its upper left, to the centre of that pixel on the screen that the window shows.
Vector2 WindowToScreen(const Vector2& position, const Vector2& windowSize, const Vector2& screenSize);

}
