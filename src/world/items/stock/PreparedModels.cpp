#include "world/items/stock/PreparedModels.h"
#include "engine/assets/loading/Addressables.h"
#include "genome/FishFamily.h"
#include "models/FixedNames.h"
#include "models/definitions/VariantModelAsset.h"
#include "models/scatter/ShapeRegistry.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"
#include "world/items/stock/TurnedShape.h"

namespace game {

using namespace engine;
using namespace Patterns;

namespace {

/// Returns 1 between the two values of v, and 0 outside.
float Zone(float from, float to, float v, float softness = 0.003f) {
    return Edge(from - softness, from + softness, v) * Edge(to + softness, to - softness, v);
}

/// The rings that the potter's fingers leave, and small pits.
float ThrownRelief(Vector2 uv) {
    return 0.25f + 0.3f * Clouds(uv, {.columns = 3, .rows = 70, .seed = 1}, 2) + 0.3f * Clouds(uv, {.columns = 24, .rows = 32, .seed = 2}) -
           0.2f * Blobs(uv, {.columns = 50, .rows = 70, .seed = 3}, {.minRadius = 0.1f, .maxRadius = 0.3f, .density = 0.12f});
}

Color Terracotta(Vector2 uv) {
    static constexpr Color Clay[] = {{0.52f, 0.25f, 0.14f}, {0.76f, 0.41f, 0.22f}, {0.86f, 0.57f, 0.36f}};
    auto clay = TexturePainter::Gradient(Clay, Edge(0.2f, 0.8f, Clouds(uv, {.columns = 5, .rows = 8, .seed = 4}, 5, 0.62f)));
    auto wave = 0.33f + 0.011f * std::sin(uv.x * 28 * Mathf::PI);
    auto pattern =
        Zone(0.296f, 0.304f, uv.y) + Zone(0.356f, 0.364f, uv.y) + Zone(wave - 0.004f, wave + 0.004f, uv.y) + Zone(0.17f, 0.18f, uv.y);
    auto wear = Edge(0.3f, 0.5f, Clouds(uv, {.columns = 14, .rows = 20, .seed = 5}, 4, 0.7f));
    auto deposit = Edge(0.56f, 0.72f, Clouds(uv, {.columns = 7, .rows = 10, .seed = 6}, 5, 0.7f));
    auto colour = Color::Lerp(Color::Lerp(clay, {0.17f, 0.10f, 0.08f}, 0.9f * pattern * wear), {0.84f, 0.78f, 0.66f}, 0.6f * deposit);
    return TexturePainter::Shaded(colour, 1 - 0.8f * Edge(0.7f, 0.88f, uv.y));
}

/// A blue-green glaze that has run down over stoneware, and crazed.
Color Glaze(Vector2 uv) {
    static constexpr Color Melt[] = {{0.05f, 0.11f, 0.22f}, {0.07f, 0.27f, 0.33f}, {0.33f, 0.53f, 0.46f}};
    auto runs = Clouds(uv, {.columns = 26, .rows = 4, .seed = 7}, 3);
    auto glaze = TexturePainter::Gradient(Melt, Edge(0.14f, 0.62f, uv.y + 0.35f * (runs - 0.5f)));
    auto crack = Edge(0.06f, 0, Cells(uv, {.columns = 40, .rows = 44, .seed = 8}).toBorder);
    auto colour =
        Color::Lerp({0.72f, 0.58f, 0.42f}, TexturePainter::Shaded(glaze, 1 - 0.25f * crack), Edge(0.235f, 0.245f, uv.y + 0.14f * runs));
    return TexturePainter::Shaded(colour, 1 - 0.8f * Edge(0.66f, 0.85f, uv.y));
}

/// The pores of the polyps. There are fewer of them around the cap's middle, where the texture is pinched together.
float Pores(Vector2 uv) {
    auto columns = uv.y < 0.8f ? 100 : uv.y < 0.9f ? 60 : 24;
    return Blobs(uv, {.columns = columns, .rows = 60, .seed = 9}, {.minRadius = 0.22f, .maxRadius = 0.38f, .softness = 0.6f}) *
           Zone(0.62f, 0.98f, uv.y, 0.02f);
}

float LeatherRelief(Vector2 uv) {
    auto wrinkles = Clouds(uv, {.columns = 34, .rows = 4, .seed = 10}, 3) * Edge(0.65f, 0.5f, uv.y);
    return 0.3f + 0.6f * wrinkles + 0.2f * Edge(0.5f, 0.65f, uv.y) + 0.3f * Pores(uv);
}

Color Leather(Vector2 uv) {
    static constexpr Color Skin[] = {{0.50f, 0.42f, 0.33f}, {0.66f, 0.57f, 0.44f}, {0.62f, 0.52f, 0.38f},
                                     {0.50f, 0.40f, 0.28f}, {0.38f, 0.30f, 0.20f}, {0.34f, 0.27f, 0.19f}};
    auto skin = TexturePainter::Gradient(Skin, uv.y + 0.25f * (Clouds(uv, {.columns = 8, .seed = 11}, 3) - 0.5f));
    return Color::Lerp(skin, {0.60f, 0.53f, 0.36f}, 0.8f * Pores(uv));
}

struct PreparedFacts {
    const char* name;
    const char* nameKey;
    std::int32_t groups;
    std::int32_t suitedWaters = SuitedWaters::Fresh | SuitedWaters::Salt;
    float minSize;
    float maxSize;
    float density;
    float bacteriaRate = 0;
    float gloss;
    bool glazed = false;
    const char* dressing = "";
    Color iconColour;
    Color (*colours)(Vector2 uv);
    float (*relief)(Vector2 uv);
    float reliefDepth;
    TurnedShape shape;
};

// clang-format off
constexpr Vector2 AmphoraProfile[] = {
    {0, -0.5f}, {0.085f, -0.495f}, {0.075f, -0.44f}, {0.16f, -0.29f}, {0.235f, -0.10f}, {0.25f, 0.06f}, {0.20f, 0.19f}, {0.10f, 0.27f}, {0.078f, 0.35f},
    {0.085f, 0.44f}, {0.118f, 0.475f}, {0.105f, 0.5f}, {0.068f, 0.46f}, {0.058f, 0.35f}, {0.07f, 0.26f}, {0, 0.18f}};
constexpr Vector2 AmphoraHulls[] = {{0.05f, 0.47f}, {0.47f, 0.74f}};
constexpr Vector2 JarProfile[] = {
    {0, -0.37f}, {0.21f, -0.37f}, {0.27f, -0.33f}, {0.40f, -0.17f}, {0.46f, 0.02f}, {0.41f, 0.19f}, {0.28f, 0.28f}, {0.255f, 0.32f},
    {0.29f, 0.355f}, {0.255f, 0.37f}, {0.22f, 0.30f}, {0.34f, 0.14f}, {0.34f, -0.12f}, {0, -0.3f}};
constexpr Vector2 JarHulls[] = {{0.07f, 0.46f}, {0.46f, 0.7f}};
constexpr Vector2 LeatherProfile[] = {
    {0, -0.34f}, {0.2f, -0.34f}, {0.15f, -0.27f}, {0.125f, -0.15f}, {0.135f, -0.03f}, {0.21f, 0.06f}, {0.36f, 0.08f}, {0.47f, 0.08f},
    {0.5f, 0.13f}, {0.45f, 0.19f}, {0.35f, 0.22f}, {0.23f, 0.225f}, {0.11f, 0.215f}, {0, 0.2f}};
constexpr Vector2 LeatherHulls[] = {{0.08f, 0.32f}, {0.32f, 0.85f}};

/// Saved tanks hold the names, and a variant by its place among those of its key.
constexpr PreparedFacts Models[] = {
    {.name = "Pot&1", .nameKey = "DecorationModel.Amphora",
     .groups = ModelGroups::Ornament, .minSize = 10, .maxSize = 40, .density = 0.1f, .bacteriaRate = 0.5f,
     .gloss = 0.12f, .iconColour = {0.76f, 0.41f, 0.22f}, .colours = Terracotta, .relief = ThrownRelief, .reliefDepth = 0.012f,
     .shape = {.profile = AmphoraProfile, .hulls = AmphoraHulls,
               .handles = TurnedHandles{.centre = {0.125f, 0.29f}, .radii = {0.085f, 0.125f}, .thickness = 0.034f, .textureV = 0.42f}}},
    {.name = "Pot&2", .nameKey = "DecorationModel.GlazedJar",
     .groups = ModelGroups::Ornament, .minSize = 10, .maxSize = 40, .density = 0.15f, .bacteriaRate = 0.1f,
     .gloss = 0.85f, .glazed = true, .iconColour = {0.10f, 0.40f, 0.55f}, .colours = Glaze, .relief = ThrownRelief, .reliefDepth = 0.005f,
     .shape = {.profile = JarProfile, .hulls = JarHulls}},
    {.name = "LeatherCoral", .nameKey = "DecorationModel.LeatherCoral",
     .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt, .minSize = 6, .maxSize = 28, .density = 0.12f,
     .gloss = 0.15f, .dressing = DressingNames::Polyps, .iconColour = {0.74f, 0.64f, 0.48f}, .colours = Leather, .relief = LeatherRelief,
     .reliefDepth = 0.012f,
     .shape = {.profile = LeatherProfile, .hulls = LeatherHulls, .frillStart = 0.18f, .frillHeight = 0.065f, .paintedFrom = 0.6f}},
};
// clang-format on

Ref<VariantModelAsset> CreateAsset(const PreparedFacts& facts, int textureSize) {
    auto asset = New<VariantModelAsset>();
    asset->levels = {
        {.mesh = facts.shape.BuildMesh(42), .threshold = Mathf::Lerp(facts.minSize, facts.maxSize, 0.2f)},
        {.mesh = facts.shape.BuildMesh(78)},
    };
    asset->colliderMeshes = facts.shape.BuildColliderMeshes();
    HeightMap relief(textureSize, facts.relief);
    asset->colours = TexturePainter::Paint(textureSize, [&](Vector2 uv) {
        auto colour = facts.colours(uv);
        colour.a = relief.At(uv);
        return colour;
    });
    asset->normals = TexturePainter::PaintNormals(relief, facts.reliefDepth);
    return asset;
}

Ref<VariantModelDefinition> CreateDefinition(const PreparedFacts& facts) {
    auto definition = New<VariantModelDefinition>();
    definition->name = facts.name;
    definition->nameKey = facts.nameKey;
    definition->assetAddress = "models/" + definition->name;
    definition->groups = facts.groups;
    definition->suitedWaters = facts.suitedWaters;
    definition->minSize = facts.minSize;
    definition->maxSize = facts.maxSize;
    definition->density = facts.density;
    definition->nitrifyingRate = facts.bacteriaRate;
    definition->materialFloat = facts.gloss;
    definition->useSecondBaseMaterial = facts.glazed;
    definition->scatterSettings = ShapeRegistry::TryGet(facts.dressing);
    definition->isSoftCoral = definition->IsCoral();
    definition->overlayForced = !definition->IsCoral();
    definition->paintAllowed = !definition->IsCoral();
    return definition;
}

}

std::vector<Ref<VariantModelDefinition>> RegisterPreparedModels(int textureSize, int iconSize) {
    std::vector<Ref<VariantModelDefinition>> definitions;
    for (auto& facts : Models) {
        auto& definition = *definitions.emplace_back(CreateDefinition(facts));
        definition.icon = facts.shape.PaintIcon(iconSize, facts.iconColour);
        Addressables::Register(definition.assetAddress, [=, &facts] { return CreateAsset(facts, textureSize); });
    }
    return definitions;
}

}
