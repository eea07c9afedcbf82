/*
 * Saves the sizes of the window, the full screen and the display as pairs of integers, and checks
 * them against the present display when they are read back. A full-screen size of zero marks a run
 * that ended in a window.
 */
#include "engine/graphics/StoredScreenMode.h"
#include <algorithm>

namespace engine {

static constexpr char WindowKey[] = "Window", FullScreenKey[] = "FullScreen", DisplayKey[] = "Display";

ScreenMode StoredScreenMode::Read(const std::string& key, const ScreenMode& usual) const {
    const ScreenMode stored{prefs_.GetInt(key + ".Width", usual.width), prefs_.GetInt(key + ".Height", usual.height), usual.fullScreen};
    // One size that isn't positive rejects the pair, so width and height never come from different
    // sources here.
    return stored.width > 0 && stored.height > 0 ? stored : usual;
}

ScreenMode StoredScreenMode::Window(const ScreenMode& usual, const Resolution& display) const {
    const auto window = Read(WindowKey, usual);
    return {std::min(window.width, display.width), std::min(window.height, display.height)};
}

std::optional<ScreenMode> StoredScreenMode::FullScreen(const Resolution& display) const {
    const ScreenMode whole{display.width, display.height, true};
    const auto stored = Read(FullScreenKey, {0, 0, true});
    if (stored.width == 0) return {};
    // All three must hold. A full screen of 1920 x 1080 saved on such a display becomes 1280 x 720
    // on a display of that size.
    const bool isOfThisDisplay = Read(DisplayKey, whole) == whole && stored.width <= whole.width && stored.height <= whole.height;
    return isOfThisDisplay ? stored : whole;
}

void StoredScreenMode::Write(const ScreenMode& window, const ScreenMode& shown, const Resolution& display) {
    Write(WindowKey, window.width, window.height);
    Write(FullScreenKey, shown.fullScreen ? shown.width : 0, shown.fullScreen ? shown.height : 0);
    Write(DisplayKey, display.width, display.height);
}

void StoredScreenMode::Write(const std::string& key, int width, int height) {
    prefs_.SetInt(key + ".Width", width);
    prefs_.SetInt(key + ".Height", height);
}

}
