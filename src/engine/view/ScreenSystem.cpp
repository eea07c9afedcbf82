/*
 * Stores a requested mode until the next frame begins, so that the size stays the same within a
 * frame. `Mode` reads the size from the screen texture itself.
 */
#include "engine/view/ScreenSystem.h"
#include "engine/graphics/GraphicsSystem.h"

namespace engine {

ScreenMode ScreenSystem::Mode() const {
    auto& screen = *GraphicsSystem::Current().ScreenTexture();
    return {screen.Width(), screen.Height(), fullScreen_};
}

void ScreenSystem::Request(const ScreenMode& mode) {
    auto isValid = [](int size) { return size >= 1 && size <= Texture::MaxSize; };
    // An invalid request leaves an earlier valid one in place.
    if (isValid(mode.width) && isValid(mode.height)) requested_ = mode;
    else Debug::LogWarning("The screen can't be " + std::to_string(mode.width) + " by " + std::to_string(mode.height) + " pixels.");
}

void ScreenSystem::OnFrameBegin() {
    // Taking the request out applies it once and lets `NextMode` fall back to the present mode.
    auto mode = std::exchange(requested_, std::nullopt);
    if (!mode) return;
    GraphicsSystem::Current().ResizeScreen(mode->width, mode->height);
    fullScreen_ = mode->fullScreen;
}

}
