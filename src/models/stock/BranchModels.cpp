// The canes and trees that come with the game.
#include "geometry/Segment2.h"
#include "models/stock/BranchTextures.h"
#include "models/stock/GeneratedModelFacts.h"
#include "rendering/painting/Patterns.h"

namespace game {

using namespace engine;
using Patterns::Edge;

namespace {

// clang-format off
constexpr Palette RedWood    {{{0.12f, 0.07f, 0.045f}, {0.37f, 0.245f, 0.165f}, {0.62f, 0.48f, 0.35f}}};
constexpr Palette GreyWood   {{{0.16f, 0.13f, 0.10f}, {0.52f, 0.45f, 0.37f}, {0.84f, 0.78f, 0.67f}}};
constexpr Palette DarkMoss   {{{0.05f, 0.13f, 0.03f}, {0.15f, 0.31f, 0.07f}, {0.34f, 0.52f, 0.14f}}};
constexpr Palette BrightMoss {{{0.08f, 0.17f, 0.04f}, {0.24f, 0.39f, 0.09f}, {0.48f, 0.62f, 0.19f}}};

constexpr Palette RedRind     {{{0.27f, 0.09f, 0.08f}, {0.50f, 0.20f, 0.15f}, {0.68f, 0.36f, 0.26f}}};
constexpr Palette PurpleRind  {{{0.21f, 0.12f, 0.20f}, {0.41f, 0.27f, 0.39f}, {0.59f, 0.45f, 0.55f}}};
constexpr Palette YellowRind  {{{0.34f, 0.21f, 0.09f}, {0.60f, 0.44f, 0.20f}, {0.78f, 0.65f, 0.37f}}};
constexpr Palette RosePolyps  {{{0.42f, 0.18f, 0.14f}, {0.66f, 0.42f, 0.34f}, {0.84f, 0.67f, 0.57f}}};
constexpr Palette GreyPolyps  {{{0.32f, 0.23f, 0.36f}, {0.53f, 0.44f, 0.50f}, {0.74f, 0.67f, 0.66f}}};
constexpr Palette CreamPolyps {{{0.50f, 0.36f, 0.17f}, {0.72f, 0.60f, 0.38f}, {0.88f, 0.81f, 0.62f}}};
// clang-format on

void PaintBamboo(GeneratedModelAsset& asset, int textureSize) { asset.firstLayer = BranchTextures::Bamboo(textureSize); }

// A tree's texture only has to reach around one branch, so it is smaller.
template <const Palette& wood, const Palette& moss> void PaintWood(GeneratedModelAsset& asset, int textureSize) {
    asset.firstLayer = BranchTextures::MossyWood(textureSize / 2, wood, moss);
    asset.secondLayer = BranchTextures::Tuft(moss);
}

template <const Palette& rind, const Palette& polyps> void PaintCoral(GeneratedModelAsset& asset, int textureSize) {
    asset.firstLayer = BranchTextures::CoralRind(textureSize / 4, rind);
    asset.secondLayer = BranchTextures::Tuft(polyps);
}

float CaneIcon(Vector2 uv) {
    auto segment = std::abs(std::sin((uv.y + 0.05f) * 3.5f * Mathf::PI));
    auto halfWidth = 0.11f - 0.025f * segment;
    return Edge(0.015f, 0, std::abs(uv.x - 0.4f - 0.2f * uv.y) - halfWidth) * Edge(0.05f, 0.2f, segment) *
           Edge(0.47f, 0.45f, std::abs(uv.y - 0.5f));
}

/// Returns the distance from a branch, or from the nearest of those that fork from it.
float DistanceToBranch(Vector2 uv, Vector2 foot, float angle, float length, float radius, int forks) {
    Segment2 line(foot, foot + Vector2(std::sin(angle), std::cos(angle)) * length);
    auto distance = Vector2::Distance(line.ClosestPoint(uv), uv) - radius;
    if (forks == 0) return distance;
    auto toChild = [&](float turn) { return DistanceToBranch(uv, line.b, angle + turn, length * 0.85f, radius * 0.66f, forks - 1); };
    return std::min({distance, toChild(-0.4f), toChild(0.46f)});
}

float WoodIcon(Vector2 uv) { return Edge(0.015f, 0, DistanceToBranch(uv, {0.46f, 0.1f}, 0.05f, 0.32f, 0.055f, 2)); }
float SeaFanIcon(Vector2 uv) { return Edge(0.015f, 0, DistanceToBranch(uv, {0.48f, 0.1f}, 0, 0.21f, 0.025f, 4)); }

// clang-format off
constexpr ModelLook BambooLooks[] = {{"Bamboo", PaintBamboo}};
constexpr ModelLook WoodLooks[]   = {{"RedBranch",    PaintWood<RedWood, DarkMoss>},
                                     {"GreyBranch",   PaintWood<GreyWood, BrightMoss>}};
constexpr ModelLook SeaFanLooks[] = {{"RedSeaFan",    PaintCoral<RedRind, RosePolyps>},
                                     {"PurpleSeaFan", PaintCoral<PurpleRind, GreyPolyps>},
                                     {"YellowSeaFan", PaintCoral<YellowRind, CreamPolyps>}};

constexpr GeneratedModelFacts BranchRows[] = {
    {.key = "GreenBamboo", .nameKey = "DecorationModel.GreenBamboo", .kind = GeneratorKind::Cane,       .groups = ModelGroups::Wood,  .suitedWaters = SuitedWaters::Fresh,
     .minSize = 12, .maxSize = 60, .overlayForced = true, .paintAllowed = true, .nitrifyingRate = 0.05f,
     .looks = BambooLooks, .iconColour = {0.42f, 0.60f, 0.20f}, .iconShape = CaneIcon},
    {.key = "DriedBamboo", .nameKey = "DecorationModel.DriedBamboo", .kind = GeneratorKind::DriedCane,  .groups = ModelGroups::Wood,  .suitedWaters = SuitedWaters::Fresh,
     .minSize = 12, .maxSize = 60, .overlayForced = true, .paintAllowed = true, .nitrifyingRate = 0.1f, .tanninRate = 0.02f,
     .looks = BambooLooks, .iconColour = {0.80f, 0.63f, 0.32f}, .iconShape = CaneIcon},
    {.key = "MossyBranch", .nameKey = "DecorationModel.MossyBranch", .kind = GeneratorKind::Tree,       .groups = ModelGroups::Wood,  .suitedWaters = SuitedWaters::Fresh,
     .minSize = 14, .maxSize = 40, .paintAllowed = true, .nitrifyingRate = 0.6f, .tanninRate = 0.3f,
     .looks = WoodLooks,   .iconColour = {0.55f, 0.35f, 0.20f}, .iconShape = WoodIcon},
    {.key = "SeaFan",      .nameKey = "DecorationModel.SeaFan",      .kind = GeneratorKind::SeaFan,     .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt,
     .minSize = 14, .maxSize = 36, .isSoftCoral = true,
     .looks = SeaFanLooks, .iconColour = {0.66f, 0.30f, 0.22f}, .iconShape = SeaFanIcon},
};
// clang-format on

}

std::span<const GeneratedModelFacts> BranchModels() { return BranchRows; }

}
