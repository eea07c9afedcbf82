#pragma once
#include "base/Ref.h"
#include "engine/math/Vector.h"
#include <array>

namespace engine {
class RenderTexture;
class Texture;
class Texture2D;
}

namespace game {

/// The fraction of an image that each hue takes, from 0 to 1. A pixel counts by its saturation and its value; a grey one counts whole.
struct ColourShares {
    /// Red, green, blue, yellow, magenta and cyan.
    std::array<float, 6> hues = {};
    float grey = 0;

    bool operator==(const ColourShares&) const = default;
};

/// Measures the colours of images, at 256 by 256 pixels whatever their size.
class ColourAnalysis {
public:
    ColourAnalysis();
    ~ColourAnalysis();

    /// Throws `NullReferenceError` without an image.
    ColourShares AnalyseColours(const Ref<engine::Texture>& source);
    /// `sample` is hue, saturation and value. Returns 0 unless its hue is close to the target.
    static float HueScore(float targetHue, const engine::Vector3& sample);
    /// `difference` is that of two hues, from 0 to 1.
    static bool InHueWindow(float difference);

    /// In the order of `ColourShares::hues`.
    std::array<float, 6> hueTargets = {0, 0.333f, 0.667f, 0.167f, 0.833f, 0.5f};

private:
    Ref<engine::RenderTexture> analysisTarget_;
    Ref<engine::Texture2D> analysisTexture_;
};

}
