#include "world/cameras/ColourAnalysis.h"
#include "engine/assets/RenderTexture.h"
#include "engine/assets/Texture2D.h"
#include "engine/graphics/Graphics.h"
#include "rendering/RenderStateScope.h"

namespace game {

using namespace engine;

namespace {

constexpr int Side = 256;
constexpr float HueWindow = 0.083f;
constexpr float LeastSaturation = 0.1f;

}

ColourAnalysis::ColourAnalysis() = default;

ColourAnalysis::~ColourAnalysis() = default;

bool ColourAnalysis::InHueWindow(float difference) { return (difference > 0.5f ? 1 - difference : difference) <= HueWindow; }

float ColourAnalysis::HueScore(float targetHue, const Vector3& sample) {
    return InHueWindow(std::abs(targetHue - sample.x)) ? sample.y * sample.z : 0;
}

ColourShares ColourAnalysis::AnalyseColours(const Ref<Texture>& source) {
    if (!Alive(source)) throw NullReferenceError("There is no picture to analyse.");
    if (!analysisTarget_) {
        analysisTarget_ = New<RenderTexture>(Side, Side, 0);
        analysisTexture_ = New<Texture2D>(Side, Side, TextureFormat::RGBA32);
    }
    RenderStateScope keepsTarget;
    Graphics::Blit(source, analysisTarget_);
    analysisTexture_->ReadPixels(*analysisTarget_, {0, 0, Side, Side});

    ColourShares shares;
    for (auto& pixel : analysisTexture_->GetPixels()) {
        auto sample = Color::RGBToHSV(pixel);
        if (sample.y < LeastSaturation) shares.grey += 1;
        else
            for (std::size_t hue = 0; hue < hueTargets.size(); ++hue) shares.hues[hue] += HueScore(hueTargets[hue], sample);
    }
    for (auto& share : shares.hues) share /= Side * Side;
    shares.grey /= Side * Side;
    return shares;
}

}
