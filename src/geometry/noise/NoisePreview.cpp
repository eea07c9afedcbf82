/*
 * Samples a fractal noise once into a grey texture and draws that in the middle of the screen at
 * the end of each frame. `Start` fills the texture from `Sample`; the routine begun in `OnEnable`
 * calls `Draw`, which returns at once while there is no texture yet, so the two may begin in
 * either order.
 */
#include "geometry/noise/NoisePreview.h"
#include "engine/assets/RenderTexture.h"
#include "engine/graphics/GL.h"
#include "engine/view/Screen.h"
#include "geometry/noise/CellularNoise.h"
#include "geometry/noise/FractalNoiseSource.h"
#include "geometry/noise/LatticeNoise.h"

namespace game {

using namespace engine;

static std::shared_ptr<const INoiseSource> MakeNoise(NoiseKind kind, std::int32_t seed) {
    constexpr float Frequency = 20;
    switch (kind) {
        case NoiseKind::Value: return std::make_shared<ValueNoiseSource>(seed, Frequency, 1.0f);
        case NoiseKind::Simplex: return std::make_shared<SimplexNoiseSource>(seed, Frequency, 1.0f);
        case NoiseKind::Worley: return std::make_shared<WorleyNoiseSource>(seed, Frequency, 1.0f);
        case NoiseKind::JitteredCells: return std::make_shared<NoiseField>(seed, Frequency, 1.0f, 1.0f);
        default: return std::make_shared<PerlinNoiseSource>(seed, Frequency, 1.0f);
    }
}

void NoisePreview::OnEnable() {
    // The first call draws nothing, since no frame's end has been waited for yet. The later ones
    // come after such a wait and draw.
    StartCoroutine([this, hasWaited = false]() mutable {
        if (hasWaited) Draw();
        hasWaited = true;
        return Wait::FrameEnd();
    });
}

void NoisePreview::Start() {
    texture_ = New<Texture2D>(width, height);
    auto values = Sample();
    auto [smallest, largest] = std::ranges::minmax(values);
    auto range = largest - smallest;
    std::vector<Color> pixels;
    pixels.reserve(values.size());
    for (auto value : values) {
        // Stretches the values to 0 to 1: between -0.5 and 0.5, a value of 0.25 becomes 0.75. A
        // noise that is the same everywhere gives black instead of a division by 0.
        auto grey = range > 0 ? (value - smallest) / range : 0;
        pixels.emplace_back(grey, grey, grey, 1.0f);
    }
    texture_->SetPixels(pixels);
    texture_->Apply();
}

std::vector<float> NoisePreview::Sample() const {
    FractalNoiseSource noise({MakeNoise(kind, seed)}, octaves, frequency, 1);
    // The first pixel is at 0 and the last at exactly 1: of 512 pixels, number 511 gives 511 /
    // 511. A single pixel is at 0.
    auto fraction = [](int i, int count) { return count > 1 ? float(i) / float(count - 1) : 0; };
    std::vector<float> values;
    values.reserve(std::size_t(width) * std::size_t(height));
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) values.push_back(noise.Evaluate(fraction(x, width), fraction(y, height)));
    return values;
}

void NoisePreview::Draw() {
    if (!texture_) return;
    if (!material_) material_ = New<Material>(Shader::Find("tools/Sprite"));
    material_->SetMainTexture(texture_);
    material_->SetPass(0);

    // whole pixels, so that the image stays sharp
    auto left = Screen::Width() / 2 - width / 2, right = Screen::Width() / 2 + width / 2;
    auto bottom = Screen::Height() / 2 - height / 2, top = Screen::Height() / 2 + height / 2;
    // `LoadOrtho` makes the screen 1 wide and 1 high, so pixels are divided by its size. The
    // texture coordinate comes first because a vertex takes the one that is current.
    auto corner = [](int x, int y, const Vector2& uv) {
        GL::TexCoord(uv);
        GL::Vertex({float(x) / float(Screen::Width()), float(y) / float(Screen::Height())});
    };
    RenderTexture::SetActive({});
    GL::PushMatrix();
    GL::LoadOrtho();
    GL::Begin(GL::Primitive::Quads);
    corner(left, bottom, {0, 0});
    corner(left, top, {0, 1});
    corner(right, top, {1, 1});
    corner(right, bottom, {1, 0});
    GL::End();
    GL::PopMatrix();
}

}
