#include "world/manager/GraphicsSets.h"
#include "engine/assets/Texture2D.h"
#include "engine/graphics/Graphics.h"
#include "engine/scene/World.h"
#include "engine/view/Screen.h"
#include "engine/view/TemporaryTexture.h"
#include "world/manager/WorldOptions.h"
#include <algorithm>
#include <chrono>

namespace game::GraphicsSets {

using namespace engine;

namespace {

struct SetFacts {
    GraphicsSet set;
    ShadingMode shading;   ///< without it there are no caustics and shafts of light either
    bool smoothEdges;
    bool liveReflections;
    bool plantCollisions;   ///< grown plants lean on each other, and then one fish keeps them all moving
    bool lens;              ///< bloom, haze, depth of field, and dirt on the lens
    bool detail;            ///< of surfaces, and of the ground's shape
    /// The time of a frame of the planted tank, in measured images. The bench `PlantedTank` has a row for each set.
    double cost;
};
// clang-format off
constexpr SetFacts Facts[] = {
    {.set = GraphicsSet::Full, .shading = ShadingMode::Simple, .smoothEdges = true, .liveReflections = true,  .plantCollisions = true,  .lens = true,  .detail = true,  .cost = 14},
    {.set = GraphicsSet::Fine, .shading = ShadingMode::Simple, .smoothEdges = true, .liveReflections = false, .plantCollisions = false, .lens = true,  .detail = true,  .cost = 12},
    {.set = GraphicsSet::Light, .shading = ShadingMode::Simple, .smoothEdges = true, .liveReflections = false, .plantCollisions = false, .lens = false, .detail = false, .cost = 10},
    {.set = GraphicsSet::Plain, .shading = ShadingMode::Off,    .smoothEdges = false, .liveReflections = false, .plantCollisions = false, .lens = false, .detail = false, .cost = 6},
};
// clang-format on

constexpr double SmoothFrameSeconds = 1.0 / 40;
constexpr int MeasuredWidth = 1280;
constexpr int MeasuredHeight = 720;

/// Returns the least of some measurements, since other programs can only slow them down.
double MeasureImage() {
    using Clock = std::chrono::steady_clock;
    constexpr std::chrono::milliseconds LongEnough(250);
    constexpr int MostImages = 12;
    TemporaryTexture image({.width = MeasuredWidth, .height = MeasuredHeight});
    auto material = New<Material>(Shader::Find("tools/Speed"));
    auto pixel = New<Texture2D>(1, 1);
    auto draw = [&] {
        Graphics::Blit({}, image.Get(), material);
        pixel->ReadPixels(*image.Get(), {0, 0, 1, 1});   // waits until it is drawn
    };
    draw();   // compiles the shader
    std::chrono::duration<double> least(1);
    const auto start = Clock::now();
    for (int i = 0; i < MostImages && Clock::now() - start < LongEnough; ++i) {
        const auto before = Clock::now();
        draw();
        least = std::min<std::chrono::duration<double>>(least, Clock::now() - before);
    }
    return least.count();
}

}

void Apply(GraphicsSet set, WorldOptions& options) {
    auto& facts = *std::ranges::find(Facts, set, &SetFacts::set);
    options.SetShadingMode(facts.shading);
    options.SetLightEffects(facts.shading != ShadingMode::Off);
    options.SetSmoothEdges(facts.smoothEdges);
    options.SetContinuousReflections(facts.liveReflections);
    options.SetPlantSelfCollision(facts.plantCollisions);
    options.SetBloom(facts.lens);
    options.SetHaze(facts.lens);
    options.SetDepthOfFieldAllowed(facts.lens);
    options.SetLensDirt(facts.lens);
    options.SetSurfaceDetail(facts.detail);
    options.SetTessellation(facts.detail);
}

GraphicsSet SuggestFor(double seconds, double pixels) {
    const double image = seconds * pixels / (MeasuredWidth * MeasuredHeight);
    auto smooth = std::ranges::find_if(Facts, [&](auto& facts) { return facts.cost * image <= SmoothFrameSeconds; });
    return smooth == std::end(Facts) ? GraphicsSet::Plain : smooth->set;
}

GraphicsSet Suggest() {
    if (World::Current().drawMode == DrawMode::Off) return GraphicsSet::Full;
    const auto display = Screen::CurrentResolution();
    return SuggestFor(MeasureImage(), double(display.width) * display.height);
}

}
