#include "world/items/stock/PlantModels.h"
#include "plants/stock/PlantFacts.h"
#include "plants/stock/PlantStock.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game {

using namespace engine;

namespace {

/// Returns 1 inside a pointed leaf that runs from the origin in this direction, in degrees from the vertical.
float Leaf(Vector2 point, float degrees, float length, float halfWidth) {
    Vector2 direction(std::sin(degrees * Mathf::Deg2Rad), std::cos(degrees * Mathf::Deg2Rad));
    auto along = Vector2::Dot(point, direction) / length;
    auto across = std::abs(point.x * direction.y - point.y * direction.x);
    return Patterns::Edge(0, 0.015f, 4 * along * (1 - along) * halfWidth - across);
}

/// A fan of leaves, or a stem with pairs of them.
Ref<Texture> PaintIcon(const PlantFacts& facts, int size) {
    return TexturePainter::Paint(size, [&](Vector2 uv) {
        Vector2 point(std::abs(uv.x - 0.5f), uv.y - 0.05f);
        auto halfWidth = facts.kind == PlantKind::SplitStem ? 0.085f : 0.035f;
        auto cover = Leaf(point, 0, 0.92f, halfWidth);
        for (float tier : {1, 2, 3, 4}) {
            if (facts.kind == PlantKind::Branching) cover += Leaf(point - Vector2(0, 0.16f * tier), 55, 0.44f - 0.05f * tier, 0.055f);
            else if (tier < 3) cover += Leaf(point, tier * 260 * halfWidth, 0.92f - 0.14f * tier, halfWidth);
        }
        auto colour = TexturePainter::Shaded(facts.iconColour, 0.7f + 0.5f * uv.y);
        colour.a = std::min(cover, 1.0f);
        return colour;
    });
}

}

/// A clump of leaves is mostly water between them: one of 25 centimetres weighs 8 grams.
constexpr float ClumpDensity = 0.0005f;

std::vector<Ref<RigModelDefinition>> CreatePlantModels(int iconSize) {
    std::vector<Ref<RigModelDefinition>> definitions;
    for (auto& facts : PlantFacts::All()) {
        auto& definition = *definitions.emplace_back(New<RigModelDefinition>());
        definition.name = facts.name;
        definition.nameKey = facts.nameKey;
        definition.groups = ModelGroups::Plant;
        definition.suitedWaters = facts.suitedWaters;
        definition.minSize = facts.size.min;
        definition.maxSize = facts.size.max;
        definition.density = ClumpDensity;
        definition.icon = PaintIcon(facts, iconSize);
        definition.rigSettings = facts.CreateSettings();
        definition.assetAddress = PlantStock::TextureAddress;
    }
    return definitions;
}

}
