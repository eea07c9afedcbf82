/*
 * Times an image filter's pass over a 1920 by 1080 picture against a plain blit of the same
 * source. The source is painted once, and both sides write it to the null target and wait for the
 * GPU, so the gap between them is the filter's own cost.
 */
#include "rendering/filters/ImageFilters.h"
#include "Ratio.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/GraphicsSystem.h"
#include "rendering/painting/TexturePainter.h"
#include "support/TempFolder.h"
#include <epoxy/gl.h>

using namespace engine;
using namespace game;

namespace {

/// One filter at its defaults, beside a plain copy of the same image.
void Filtered(benchmark::State& state, const char* name) {
    constexpr int Width = 1920;
    constexpr int Height = 1080;
    TempFolder folder;
    World world{Application::Below(folder.path)};
    world.drawMode = DrawMode::OnRequest;
    GraphicsSystem::Current().ResizeScreen(Width, Height);

    auto source = New<RenderTexture>(Width, Height, 0);
    Graphics::Blit(TexturePainter::Paint(64, [](Vector2 uv) { return Color(uv.x, uv.y, 0.5f); }), source);
    auto object = New<GameObject>();
    auto filter = ImageFilters::AddTo(*object, name);
    // The example settings come from the filter's kind, so another capture needs no more than a
    // name.
    for (auto& setting : filter->Kind().example) filter->Set(setting);

    auto treat = [&] {
        filter->OnRenderImage(source, nullptr);
        // Waits for the GPU; without it the clock would stop once the commands are queued.
        glFinish();
    };
    auto copy = [&] {
        Graphics::Blit(source, nullptr);
        glFinish();
    };
    treat();   // both compile their shaders at first
    copy();
    MeasureBeside(state, "a plain copy of the picture", treat, copy);
}
BENCHMARK_CAPTURE(Filtered, Tint, "TintFilter")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(Filtered, HsvAdjust, "HsvAdjustFilter")->Unit(benchmark::kMillisecond)->UseRealTime();

}
