#pragma once
#include "engine/system/Resolution.h"
#include <vector>

/// The screen as the game sees it, with or without a window. Its size is that of `GraphicsSystem::ScreenTexture`.
namespace engine::Screen {

int Width();
int Height();
bool FullScreen();
/// The mode of the display, whatever the screen's size is.
Resolution CurrentResolution();
/// The modes that the display offers, smallest first. A size may occur with several refresh rates.
std::vector<Resolution> Resolutions();
/// Takes effect at the start of the next frame. In full screen the image is fitted into the display, whose mode never changes.
/// A size below 1 or above `Texture::MaxSize` is ignored with a warning.
void SetResolution(const Resolution& resolution, bool fullScreen);
/// Fills the display at its own size, or returns to the window of before.
void SetFullScreen(bool fullScreen);
/// Makes the cameras that fill the screen draw at this fraction of its width and height, and enlarge the image. Cameras that draw
/// over an earlier image stay sharp, and no size or position changes for the game. Clamped to 0.01 to 1; NaN counts as 1.
void SetRenderScale(float scale);

}
