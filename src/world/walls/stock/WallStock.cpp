/*
 * Turns a constant table of three walls into a `WallModelRegistry`. `AddToScene` creates each
 * row's model at once, but registers only a function for its settings, so `PaintSettings` runs
 * when their address is loaded. The address, made from the key in `CreateModel`, is what links a
 * model to its settings. The rows refer to their layers and surfaces without owning them, which
 * works because all of these are constants that last as long as the program.
 */
#include "world/walls/stock/WallStock.h"
#include "engine/assets/loading/Addressables.h"
#include "models/stock/Surfaces.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"
#include "world/walls/BackgroundWallSettings.h"
#include "world/walls/WallModelRegistry.h"

namespace game::WallStock {

using namespace engine;
using enum ReliefNoiseKind;

namespace {

// One row of the table. The shape fields go to the `WallModel`, the surfaces and colour noises to
// the `BackgroundWallSettings`.
struct WallFacts {
    const char* key;
    float topThickness;
    float bottomThickness;
    std::span<const ReliefNoiseLayer> layers;
    /// Their tilings are the widths of a tile, in world units.
    const SurfaceFacts& first;
    const SurfaceFacts& second;
    float blendMix;
    WallColourNoise blendNoise;
    /// With the frequency of one of the layers, it darkens that layer's cracks.
    WallColourNoise shadeNoise;
    float shadeStrength;
    float nitrifyingRoom;
    float denitrifyingRoom;
    float tannin = 0;
};

// One vertex for each half unit in volumes up to 50 wide, and one for each unit from a width of
// 150.
constexpr float VertexDensity = 2;
constexpr float GrainTileSize = 7;

/// A layer whose bumps are as wide at the top as at the bottom.
constexpr ReliefNoiseLayer Bumps(ReliefNoiseKind kind, float frequency, float topAmplitude, float bottomAmplitude) {
    // The flags that are left out stay false: frequencies count per unit, amplitudes are in units,
    // and the noise is not signed.
    return {.kind = kind,
            .topFrequency = frequency,
            .bottomFrequency = frequency,
            .topAmplitude = topAmplitude,
            .bottomAmplitude = bottomAmplitude};
}

/// Buttresses and bays, which grow with the tank.
constexpr ReliefNoiseLayer Swell(float perWidth, float topShare, float bottomShare) {
    // On a wall 60 wide, 30 high and 25 deep, `Swell(12, 0.05f, 0.1f)` has a frequency of 12 / 60
    // = 0.2 and stands out by up to 1.25 at the top and 2.5 at the bottom.
    auto layer = Bumps(Smooth, perWidth, topShare, bottomShare);
    layer.relativeToWidth = true;
    layer.scaledByVolume = true;
    return layer;
}

// clang-format off
constexpr SurfaceFacts DarkSlate {.pattern = Surfaces::Cleft,     .palette = {{{0.26f, 0.23f, 0.21f}, {0.60f, 0.54f, 0.47f}, {0.90f, 0.82f, 0.70f}}}, .accent = {0.62f, 0.47f, 0.30f}, .depth = 0.09f, .tiling = 34};
constexpr SurfaceFacts RustyRock {.pattern = Surfaces::Fractured, .palette = {{{0.28f, 0.19f, 0.13f}, {0.72f, 0.54f, 0.36f}, {0.95f, 0.80f, 0.60f}}}, .accent = {0.82f, 0.78f, 0.70f}, .depth = 0.08f, .tiling = 29};
constexpr SurfaceFacts RedClay   {.pattern = Surfaces::Banded,    .palette = {{{0.52f, 0.28f, 0.13f}, {0.86f, 0.53f, 0.26f}, {1.00f, 0.78f, 0.47f}}}, .accent = {0.33f, 0.19f, 0.12f}, .depth = 0.06f, .tiling = 36};
constexpr SurfaceFacts MossyLoam {.pattern = Surfaces::Felt,      .palette = {{{0.13f, 0.15f, 0.05f}, {0.33f, 0.40f, 0.11f}, {0.60f, 0.64f, 0.22f}}}, .accent = {},                    .depth = 0.05f, .tiling = 13};
constexpr SurfaceFacts Limestone {.pattern = Surfaces::Porous,    .palette = {{{0.30f, 0.19f, 0.14f}, {0.82f, 0.64f, 0.48f}, {1.00f, 0.88f, 0.72f}}}, .accent = {0.80f, 0.54f, 0.42f}, .depth = 0.06f, .tiling = 27};
constexpr SurfaceFacts PinkCrust {.pattern = Surfaces::Porous,    .palette = {{{0.30f, 0.14f, 0.14f}, {0.76f, 0.42f, 0.42f}, {0.98f, 0.68f, 0.62f}}}, .accent = {0.66f, 0.38f, 0.52f}, .depth = 0.04f, .tiling = 19};

// The second layer of each wall shares its kind and frequency with that wall's `shadeNoise`. Both
// sample the same noise at the same points, so the dark places fall into the cracks or hollows.
// Changing one without the other would pull them apart.
constexpr ReliefNoiseLayer SlateLayers[] = {Swell(12, 0.05f, 0.1f), Bumps(Slabs, 0.15f, 1.6f, 2),      Bumps(Cells, 0.36f, 0.7f, 0.8f)};
constexpr ReliefNoiseLayer ClayLayers[]  = {Swell(14, 0.08f, 0.14f), Bumps(Smooth, 0.45f, 1.4f, 1.8f), Bumps(Smooth, 1.4f, 0.5f, 0.5f)};
constexpr ReliefNoiseLayer ReefLayers[]  = {Swell(14, 0.05f, 0.1f), Bumps(Boulders, 0.2f, 2.2f, 2.8f), Bumps(Smooth, 1.1f, 1, 1)};

/// Saved tanks hold a key and a seed, and anchors on the shape that these give. So a row's shape stays as it is.
constexpr WallFacts Walls[] = {
    {.key = WallModelRegistry::SlateKey, .topThickness = 0.3f, .bottomThickness = 1.2f, .layers = SlateLayers,
     .first = DarkSlate, .second = RustyRock, .blendMix = 0.42f, .blendNoise = {.scale = 0.14f},
     .shadeNoise = {.scale = 0.15f, .kind = Slabs}, .shadeStrength = 3,
     .nitrifyingRoom = 0.3f, .denitrifyingRoom = 0.1f},
    {.key = WallModelRegistry::ClayBankKey, .topThickness = 0.3f, .bottomThickness = 1.5f, .layers = ClayLayers,
     .first = RedClay, .second = MossyLoam, .blendMix = 0.4f, .blendNoise = {.scale = 0.2f},
     .shadeNoise = {.scale = 0.45f}, .shadeStrength = 3.5f,
     .nitrifyingRoom = 0.5f, .denitrifyingRoom = 0.4f, .tannin = 0.002f},
    {.key = WallModelRegistry::ReefRockKey, .topThickness = 0.3f, .bottomThickness = 1, .layers = ReefLayers,
     .first = Limestone, .second = PinkCrust, .blendMix = 0.38f, .blendNoise = {.scale = 0.24f},
     .shadeNoise = {.scale = 0.2f, .kind = Boulders}, .shadeStrength = 3,
     .nitrifyingRoom = 0.8f, .denitrifyingRoom = 0.6f},
};
// clang-format on

BackgroundWallSettings::Surface PaintSurface(const SurfaceFacts& facts, int resolution) {
    // A tile 34 units wide repeats 1/34 times in one unit.
    auto layer = facts.Paint(resolution);
    return {.colours = layer.colours, .normals = layer.normals, .scale = 1 / facts.tiling};
}

// Paints two surfaces and a grain, which is far more work than `CreateModel` does.
Ref<BackgroundWallSettings> PaintSettings(const WallFacts& facts, int resolution) {
    auto settings = New<BackgroundWallSettings>();
    settings->first = PaintSurface(facts.first, resolution);
    settings->second = PaintSurface(facts.second, resolution);
    settings->blendMix = facts.blendMix;
    settings->blendNoise = facts.blendNoise;
    // The grain gets a quarter of the resolution, so 512 gives 128 and 16 gives 4.
    HeightMap grain(resolution / 4, [](Vector2 uv) { return Patterns::Clouds(uv, {.columns = 8}, 4, 0.7f); });
    settings->grain = TexturePainter::PaintNormals(grain, 0.1f);
    settings->grainScale = 1 / GrainTileSize;
    settings->shadeNoise = facts.shadeNoise;
    settings->shadeStrength = facts.shadeStrength;
    return settings;
}

Ref<WallModel> CreateModel(const WallFacts& facts) {
    auto model = New<WallModel>();
    model->name = facts.key;
    model->settingsAddress = std::string("walls/") + facts.key;
    model->topThickness = facts.topThickness;
    model->bottomThickness = facts.bottomThickness;
    // The model gets its own copy of the layers, in the table's order.
    model->noiseLayers.assign(facts.layers.begin(), facts.layers.end());
    model->vertexDensity = VertexDensity;
    model->nitrifyingRoom = facts.nitrifyingRoom;
    model->denitrifyingRoom = facts.denitrifyingRoom;
    model->tannin = facts.tannin;
    return model;
}

}

void AddToScene(RenderQuality quality) {
    if (FindObjectOfType<WallModelRegistry>()) return;
    // Every quality other than `Full` gets the tiny textures. The shape does not depend on it, so
    // a seed gives the same wall at each quality.
    auto resolution = quality == RenderQuality::Full ? 512 : 16;
    std::vector<WallModelRegistry::Entry> entries;
    for (auto& facts : Walls) {
        auto model = CreateModel(facts);
        // The function runs after this loop has ended. It may keep a reference to the row, which
        // is an element of the constant table, but it needs its own copy of the local resolution.
        Addressables::Register(model->settingsAddress, [=, &facts] { return PaintSettings(facts, resolution); });
        entries.push_back({facts.key, model});
    }
    // The registry is created last, when the addresses that its models name are registered.
    New<GameObject>("Relief walls")->AddComponent<WallModelRegistry>(entries);
}

}
