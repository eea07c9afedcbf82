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
    ShadingMode shading;
    bool smoothEdges;
    bool liveReflections;
    bool bloom;   ///< also haze, depth of field and dirt on the lens
    bool detail;  ///< of surfaces and of the ground's shape
    /// The time of a frame of the planted tank, in measured images. The bench `PlantedTank` has a row for each set.
    double cost;
};
// clang-format off
constexpr SetFacts Facts[] = {
    {GraphicsSet::Full,  ShadingMode::Simple, /*smoothEdges*/ true,  /*liveReflections*/ true,  /*bloom*/ true,  /*detail*/ true,  /*cost*/ 40},
    {GraphicsSet::Fine,  ShadingMode::Simple, /*smoothEdges*/ true,  /*liveReflections*/ false, /*bloom*/ true,  /*detail*/ true,  /*cost*/ 30},
    {GraphicsSet::Light, ShadingMode::Simple, /*smoothEdges*/ false, /*liveReflections*/ false, /*bloom*/ true,  /*detail*/ true,  /*cost*/ 20},
    {GraphicsSet::Plain, ShadingMode::Off,    /*smoothEdges*/ false, /*liveReflections*/ false, /*bloom*/ false, /*detail*/ false, /*cost*/ 10},
};
// clang-format on

constexpr double SmoothFrameSeconds = 1.0 / 30;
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
    options.SetSmoothEdges(facts.smoothEdges);
    options.SetContinuousReflections(facts.liveReflections);
    options.SetBloom(facts.bloom);
    options.SetHaze(facts.bloom);
    options.SetDepthOfFieldAllowed(facts.bloom);
    options.SetLensDirt(facts.bloom);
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
    return SuggestFor(MeasureImage(), double(Screen::Width()) * Screen::Height());
}

}
