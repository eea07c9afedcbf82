#pragma once

union SDL_Event;

namespace engine {

/// Hands a key, text, button or wheel event to the current world's `InputSystem`. Ignores other events.
void FeedInputEvent(const SDL_Event& event);

}
