#pragma once
#include <cstdint>

namespace engine {

enum class ColorSpace : std::uint8_t { Gamma, Linear };

/// The quality options that the game sets and that cameras and the window read each frame.
struct QualitySettings {
    static constexpr ColorSpace activeColorSpace = ColorSpace::Gamma;   ///< a stored colour is the pixel's colour
    static constexpr bool stereoEnabled = false;

    int vSyncCount = 1;        ///< refreshes of the display per frame; 0 doesn't wait
    int antiAliasing = 0;      ///< samples per pixel of cameras that draw to the screen; 0 and 1 are off
    int pixelLightCount = 1;   ///< stored only
    float renderScale = 1;     ///< see `Screen::SetRenderScale`

    bool operator==(const QualitySettings&) const = default;
};

}
