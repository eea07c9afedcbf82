#pragma once

union SDL_Event;

namespace engine {

/// Hands a key, text, button or wheel event, or a change of the keyboard's layout, to the current world's `InputSystem`. Ignores other events.
void FeedInputEvent(const SDL_Event& event);
/// Tells the `InputSystem` what the user's layout has on the letter keys.
void ReadKeyLabels();

}
