#include "Ratio.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/view/Camera.h"
#include "rendering/effects/PostEffect.h"
#include "rendering/effects/PostEffectProfile.h"
#include "rendering/painting/TexturePainter.h"
#include "rendering/stock/EffectStock.h"
#include "support/TempFolder.h"
#include <epoxy/gl.h>

using namespace engine;
using namespace game;

namespace {

/// The bloom has a prefilter and its two blurs, three passes down to each of five levels, and five back up. The composite follows.
constexpr int DefaultPassCount = 3 + 5 * 3 + 5 + 1;

/// The main camera's effects under the default options. The argument is the image's height.
void DefaultEffects(benchmark::State& state) {
    TempFolder folder;
    World world{Application::Below(folder.path)};
    world.drawMode = DrawMode::OnRequest;
    auto height = int(state.range(0));
    auto width = height * 16 / 9;
    GraphicsSystem::Current().ResizeScreen(width, height);
    EffectStock::RegisterTextures();

    auto object = New<GameObject>();
    auto camera = object->AddComponent<Camera>();
    auto effect = object->AddComponent<PostEffect>();
    effect->SetProfile(EffectStock::CreateProfile(EffectLook::Tank));
    effect->SetBloomEnabled(true);
    effect->SetDirtEnabled(true);

    // The same kinds of texture as in a camera's render.
    auto source = New<RenderTexture>(width, height, 0, RenderTextureFormat::ARGBHalf);
    Graphics::Blit(TexturePainter::Paint(64, [](Vector2 uv) { return Color(uv.x, uv.y, 0.5f); }), source);
    Shader::SetGlobalTexture("sceneDepth", New<RenderTexture>(width, height, 24, RenderTextureFormat::Depth));
    Shader::SetGlobalMatrix("inverseProjection", camera->ProjectionMatrix().Inverse());
    effect->SetSharpenEndDepth(2);   // that depth is all far plane, which is otherwise spared

    auto treat = [&] {
        effect->OnRenderImage(source, nullptr);
        glFinish();
    };
    auto copy = [&] {
        for (int pass = 0; pass < DefaultPassCount; ++pass) Graphics::Blit(source, nullptr);
        glFinish();
    };
    treat();   // both compile their shaders at first
    copy();
    MeasureBeside(state, "as many plain copies of the picture", treat, copy);
}
BENCHMARK(DefaultEffects)->Arg(720)->Arg(1080)->Unit(benchmark::kMillisecond)->UseRealTime();

}
