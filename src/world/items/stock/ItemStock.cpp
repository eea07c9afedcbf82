#include "world/items/stock/ItemStock.h"
#include "models/stock/GeneratedModels.h"
#include "plants/stock/PlantStock.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"
#include "world/items/ModelLibrary.h"
#include "world/items/stock/Coatings.h"
#include "world/items/stock/PlantModels.h"
#include "world/items/stock/PreparedModels.h"

namespace game::ItemStock {

using namespace engine;

namespace {

Ref<Texture> PaintBubblesIcon(int size) {
    struct Bubble {
        Vector2 centre;
        float radius;
    };
    static constexpr Bubble Bubbles[] = {{{0.48f, 0.13f}, 0.07f}, {{0.62f, 0.36f}, 0.12f}, {{0.42f, 0.7f}, 0.22f}};
    return TexturePainter::Paint(size, [](Vector2 uv) {
        float opacity = 0;
        for (auto& [centre, radius] : Bubbles) {
            auto reach = Vector2::Distance(uv, centre) / radius;
            opacity += Patterns::Edge(1, 0.88f, reach) * (0.2f + 0.8f * Patterns::Edge(0.5f, 0.9f, reach));
        }
        return Color(0.75f, 0.92f, 1, opacity);
    });
}

}

void AddToScene(RenderQuality quality) {
    if (ModelLibrary::GetInstance()) return;
    PlantStock::AddToScene(quality);
    auto isFull = quality == RenderQuality::Full;
    auto textureSize = isFull ? 512 : 16;
    auto iconSize = isFull ? 64 : 8;
    New<GameObject>("Model library")
        ->AddComponent<ModelLibrary>(ModelContent{
            .generatedDefinitions = RegisterGeneratedModels(textureSize, iconSize),
            .variantDefinitions = RegisterPreparedModels(textureSize, iconSize),
            .riggedDefinitions = CreatePlantModels(iconSize),
            .appearances = CreateCoatings(isFull ? 256 : 16),
            .bubblesIcon = PaintBubblesIcon(iconSize),
        });
}

}
