/*
 * Passes the game's calls on to the current world's `ScreenSystem`. Sizes are read from its
 * present mode, while changes are requests that wait for the next frame.
 */
#include "engine/view/Screen.h"
#include "engine/view/ScreenSystem.h"

namespace engine::Screen {

int Width() { return ScreenSystem::Current().Mode().width; }
int Height() { return ScreenSystem::Current().Mode().height; }
bool FullScreen() { return ScreenSystem::Current().Mode().fullScreen; }
Resolution CurrentResolution() { return ScreenSystem::Current().displayMode; }
std::vector<Resolution> Resolutions() { return ScreenSystem::Current().displayModes; }

void SetResolution(const Resolution& resolution, bool fullScreen) {
    ScreenSystem::Current().Request({resolution.width, resolution.height, fullScreen});
}

void SetFullScreen(bool fullScreen) {
    auto& system = ScreenSystem::Current();
    // Compares with the coming mode, so a request made earlier in this frame counts. Asking again
    // for the same state keeps a size chosen by `SetResolution`.
    if (system.NextMode().fullScreen == fullScreen) return;
    system.Request(fullScreen ? ScreenMode{system.displayMode.width, system.displayMode.height, true} : system.windowMode);
}

// NaN fails the comparison and so takes the branch that gives 1.
void SetRenderScale(float scale) { World::Current().quality.renderScale = scale < 1 ? std::max(scale, 0.01f) : 1; }

}
