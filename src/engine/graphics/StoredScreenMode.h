#pragma once
#include "engine/system/PlayerPrefs.h"
#include "engine/view/ScreenSystem.h"

namespace engine {

/// Keeps the sizes of the window and of the full screen between two runs, whose displays may differ.
class StoredScreenMode {
public:
    explicit StoredScreenMode(PlayerPrefs& prefs) : prefs_(prefs) {}

    /// Returns the size of the window, which is no larger than the display. `usual` is that of a first run.
    ScreenMode Window(const ScreenMode& usual, const Resolution& display) const;
    /// Empty if the last run ended in a window. A size that was chosen on another display gives way to that of this one.
    std::optional<ScreenMode> FullScreen(const Resolution& display) const;
    void Write(const ScreenMode& window, const ScreenMode& shown, const Resolution& display);

private:
    ScreenMode Read(const std::string& key, const ScreenMode& usual) const;
    void Write(const std::string& key, int width, int height);

    PlayerPrefs& prefs_;
};

}
