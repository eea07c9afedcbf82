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
/// Has edges and mirrors drawn in the way that is cheapest on this device. The player has no options for that. Requires a world manager.
void FitDrawingToDevice();

}
