#include "world/ground/stock/GroundStock.h"
#include "engine/assets/loading/Addressables.h"
#include "world/ground/GroundMaterialRegistry.h"
#include "world/ground/stock/GrainPainter.h"

namespace game::GroundStock {

using namespace engine;

namespace {

struct GroundFacts {
    const char* key;
    float tileSize;
    float reliefHeight;
    float dustAmount = 0;
    Color32 firstDustColour = {};
    Color32 secondDustColour = {};
    float nitrifyingRoom;
    float denitrifyingRoom;
    float tannin = 0;
    GrainBed bed;
};

// clang-format off
constexpr Color Quartz[] = {{0.88f, 0.77f, 0.60f}, {0.85f, 0.73f, 0.55f}, {0.92f, 0.83f, 0.68f}, {0.80f, 0.67f, 0.49f}};
constexpr Color Ochre[]  = {{0.78f, 0.58f, 0.38f}, {0.83f, 0.66f, 0.46f}, {0.69f, 0.49f, 0.31f}, {0.88f, 0.75f, 0.57f}, {0.80f, 0.61f, 0.40f}};
constexpr Color Grit[]   = {{0.34f, 0.28f, 0.23f}, {0.55f, 0.38f, 0.25f}, {0.97f, 0.94f, 0.88f}, {0.50f, 0.46f, 0.42f}};
constexpr Color Warm[]   = {{0.70f, 0.57f, 0.41f}, {0.80f, 0.69f, 0.52f}, {0.58f, 0.44f, 0.31f}, {0.90f, 0.84f, 0.72f},
                            {0.74f, 0.56f, 0.35f}, {0.44f, 0.37f, 0.31f}, {0.66f, 0.60f, 0.52f}, {0.77f, 0.65f, 0.48f}};
constexpr Color Slate[]  = {{0.52f, 0.50f, 0.47f}, {0.63f, 0.60f, 0.55f}, {0.38f, 0.38f, 0.39f}, {0.74f, 0.69f, 0.60f}, {0.58f, 0.49f, 0.39f},
                            {0.86f, 0.83f, 0.76f}, {0.46f, 0.44f, 0.41f}, {0.62f, 0.47f, 0.35f}, {0.57f, 0.55f, 0.52f}};
constexpr Color Earth[]  = {{0.38f, 0.26f, 0.18f}, {0.46f, 0.32f, 0.21f}, {0.29f, 0.21f, 0.16f}, {0.52f, 0.36f, 0.23f}};
constexpr Color Lime[]   = {{0.89f, 0.81f, 0.70f}, {0.94f, 0.89f, 0.80f}, {0.83f, 0.72f, 0.58f}, {0.90f, 0.80f, 0.69f}};
constexpr Color Shell[]  = {{0.90f, 0.52f, 0.48f}, {0.93f, 0.67f, 0.48f}, {0.72f, 0.52f, 0.58f}, {0.62f, 0.55f, 0.47f}};

constexpr GrainLayer FineSand[] = {
    {.minRadius = 0.04f, .maxRadius = 0.07f, .coverage = 1.6f,                        .colours = Quartz},
    {.minRadius = 0.04f, .maxRadius = 0.09f, .coverage = 0.015f, .lowest = 0.4f,      .colours = Grit},
};
constexpr GrainLayer RiverSand[] = {
    {.minRadius = 0.05f, .maxRadius = 0.10f, .coverage = 1.8f,                        .colours = Ochre},
    {.minRadius = 0.05f, .maxRadius = 0.12f, .coverage = 0.07f,  .lowest = 0.4f,      .colours = Grit},
    {.minRadius = 0.12f, .maxRadius = 0.26f, .coverage = 0.02f,  .angularity = 0.5f, .lowest = 0.5f, .colours = Warm},
};
constexpr GrainLayer FineGravel[] = {
    {.minRadius = 0.17f, .maxRadius = 0.36f, .coverage = 3.5f,   .angularity = 0.6f, .stretch = 1.5f, .colours = Warm},
};
constexpr GrainLayer CoarseGravel[] = {
    {.minRadius = 0.18f, .maxRadius = 0.36f, .coverage = 1.8f,   .angularity = 0.5f, .highest = 0.25f, .colours = Slate},
    {.minRadius = 0.45f, .maxRadius = 1.00f, .coverage = 1.5f,   .angularity = 0.4f, .stretch = 1.6f, .lowest = 0.15f, .highest = 0.6f, .colours = Slate},
};
constexpr GrainLayer Soil[] = {
    {.minRadius = 0.13f, .maxRadius = 0.24f, .coverage = 3.2f,   .angularity = 0.25f, .stretch = 1.15f, .colours = Earth},
};
constexpr GrainLayer CrushedCoral[] = {
    {.minRadius = 0.10f, .maxRadius = 0.26f, .coverage = 2.8f,   .angularity = 1, .stretch = 1.6f, .colours = Lime},
    {.minRadius = 0.30f, .maxRadius = 0.60f, .coverage = 0.22f,  .angularity = 1, .stretch = 3.2f, .lowest = 0.45f, .highest = 0.65f, .colours = Lime},
    {.minRadius = 0.12f, .maxRadius = 0.32f, .coverage = 0.06f,  .angularity = 1, .stretch = 1.8f, .lowest = 0.45f, .highest = 0.65f, .colours = Shell},
};

/// Saved tanks hold the keys. A row's place is the seed of its textures.
constexpr GroundFacts Grounds[] = {
    {.key = "FineSand",     .tileSize = 22, .reliefHeight = 0.05f,
     .dustAmount = 1,     .firstDustColour = {235, 222, 190, 150}, .secondDustColour = {215, 198, 160, 110},
     .nitrifyingRoom = 0.12f, .denitrifyingRoom = 0.05f,
     .bed = {.layers = FineSand,     .gapBrightness = 0.9f, .swell = 1.3f}},
    {.key = "RiverSand",    .tileSize = 22, .reliefHeight = 0.1f,
     .dustAmount = 0.7f,  .firstDustColour = {205, 175, 128, 150}, .secondDustColour = {175, 145, 102, 110},
     .nitrifyingRoom = 0.16f, .denitrifyingRoom = 0.04f,
     .bed = {.layers = RiverSand,    .gapBrightness = 0.85f, .swell = 0.9f}},
    {.key = "FineGravel",   .tileSize = 20, .reliefHeight = 0.4f,
     .dustAmount = 0.2f,  .firstDustColour = {180, 160, 130, 110}, .secondDustColour = {150, 130, 105, 80},
     .nitrifyingRoom = 0.2f, .denitrifyingRoom = 0.03f,
     .bed = {.layers = FineGravel,   .gapBrightness = 0.42f}},
    {.key = "CoarseGravel", .tileSize = 27, .reliefHeight = 0.9f,
     .nitrifyingRoom = 0.16f, .denitrifyingRoom = 0.01f,
     .bed = {.layers = CoarseGravel, .gapBrightness = 0.32f}},
    {.key = "Soil",         .tileSize = 18, .reliefHeight = 0.3f,
     .dustAmount = 0.9f,  .firstDustColour = {105, 78, 52, 170},   .secondDustColour = {75, 56, 40, 130},
     .nitrifyingRoom = 0.28f, .denitrifyingRoom = 0.04f, .tannin = 0.1f,
     .bed = {.layers = Soil,         .gapBrightness = 0.4f}},
    {.key = "CrushedCoral", .tileSize = 20, .reliefHeight = 0.35f,
     .dustAmount = 0.5f,  .firstDustColour = {245, 240, 228, 150}, .secondDustColour = {228, 220, 205, 110},
     .nitrifyingRoom = 0.26f, .denitrifyingRoom = 0.05f,
     .bed = {.layers = CrushedCoral, .gapBrightness = 0.5f}},
};
// clang-format on

Ref<GroundMaterial> CreateMaterial(const GroundFacts& facts) {
    auto material = New<GroundMaterial>();
    material->tileSize = facts.tileSize;
    material->textureKey = std::string("ground/") + facts.key;
    material->reliefHeight = facts.reliefHeight;
    material->dustAmount = facts.dustAmount;
    material->firstDustColour = facts.firstDustColour;
    material->secondDustColour = facts.secondDustColour;
    material->nitrifyingRoom = facts.nitrifyingRoom;
    material->denitrifyingRoom = facts.denitrifyingRoom;
    material->tannin = facts.tannin;
    return material;
}

}

void AddToScene(RenderQuality quality) {
    if (FindObjectOfType<GroundMaterialRegistry>()) return;
    auto resolution = quality == RenderQuality::Full ? 512 : 32;
    std::vector<GroundMaterialRegistry::Entry> entries;
    for (auto& facts : Grounds) {
        auto material = CreateMaterial(facts);
        auto seed = std::uint32_t(entries.size());
        Addressables::Register(material->textureKey, [=, &facts] { return PaintGrains(facts.bed, *material, resolution, seed); });
        entries.push_back({facts.key, material});
    }
    New<GameObject>("Ground materials")->AddComponent<GroundMaterialRegistry>(entries);
}

}
