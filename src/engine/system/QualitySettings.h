#pragma once

namespace engine {

/// The quality options that the game sets and that cameras and the window read each frame.
struct QualitySettings {
    int vSyncCount = 1;        ///< refreshes of the display per frame; 0 doesn't wait
    int antiAliasing = 0;      ///< samples per pixel of cameras that draw to the screen; 0 and 1 are off
    int pixelLightCount = 1;   ///< stored only

    bool operator==(const QualitySettings&) const = default;
};

}
