#pragma once
#include <functional>

namespace engine {
class Window;
}

namespace game {

/// Runs the current world's frames in real time, with picture and sound, until the user closes the window or the game quits.
/// `mayClose` can keep the window open. The world has quit when this returns.
void RunFrameLoop(engine::Window& window, const std::function<bool()>& mayClose = {});
/// Whether there is no graphics card, so that a moving scene has to be drawn cheaply.
bool DrawsInSoftware();
/// Turns the costliest options off if there is no graphics card. Requires a world manager.
void FitOptionsToSoftware();

}
