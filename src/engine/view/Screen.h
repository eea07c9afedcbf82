#pragma once
#include "engine/system/Resolution.h"
#include <vector>

/// The screen as the game sees it, with or without a window. Its size is that of `GraphicsSystem::ScreenTexture`.
namespace engine::Screen {

int Width();
int Height();
bool FullScreen();
Resolution CurrentResolution();
/// The modes that the display offers.
std::vector<Resolution> Resolutions();
/// Takes effect before the next frame.
void SetResolution(const Resolution& resolution, bool fullScreen);

}
