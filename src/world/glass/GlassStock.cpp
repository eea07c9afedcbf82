#include "world/glass/GlassStock.h"
#include "engine/assets/loading/Addressables.h"
#include "rendering/RenderManager.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"
#include "world/glass/WallBackgroundRegistry.h"
#include "world/glass/WallPictures.h"

namespace game {

using namespace engine;

namespace {

struct GradientRow {
    std::string_view key;
    Color top;
    Color bottom;
};

struct PictureRow {
    std::string_view key;
    Color (*paint)(Vector2 uv);
};

// clang-format off
constexpr GradientRow Gradients[] = {
    {.key = WallBackgroundRegistry::DefaultKey, .top = {0.10f, 0.50f, 0.80f}, .bottom = {0.01f, 0.07f, 0.24f}},
    {.key = "Night",                            .top = {0.03f, 0.04f, 0.08f}, .bottom = {0.00f, 0.00f, 0.00f}},
    {.key = WallBackgroundRegistry::PaintedKey, .top = {0.93f, 0.97f, 0.98f}, .bottom = {0.40f, 0.68f, 0.80f}},
};
constexpr PictureRow Pictures[] = {
    {.key = "Lagoon",    .paint = WallPictures::Lagoon},
    {.key = "Riverbank", .paint = WallPictures::Riverbank},
};
// clang-format on

Ref<Texture> PaintPicture(int height, Color (*paint)(Vector2 uv)) {
    auto picture = TexturePainter::Paint(height * WallPictures::Aspect, height, paint);
    picture->wrapMode = TextureWrapMode::Clamp;
    return picture;
}

/// A dim room with a few tall windows.
Ref<Texture> PaintSurroundings(const Color& wall, const Color& window) {
    auto surroundings = TexturePainter::Paint(64, 16, [&](Vector2 uv) {
        auto windows = Patterns::Bands(uv.x + 0.06f, 5, 0.3f, 0.22f) * Patterns::Edge(0.1f, 0.5f, uv.y);
        return Color::Lerp(TexturePainter::Shaded(wall, 0.5f + uv.y), window, windows);
    });
    surroundings->wrapMode = TextureWrapMode::Mirror;
    return surroundings;
}

std::vector<WallBackgroundRegistry::Entry> CreateWallBackgrounds() {
    std::vector<WallBackgroundRegistry::Entry> entries;
    for (auto& row : Gradients) entries.push_back({std::string(row.key), WallBackgroundDefinition::Create(row.top, row.bottom)});
    for (auto& row : Pictures) {
        auto address = "walls/" + std::string(row.key);
        Addressables::Register(address, [paint = row.paint] { return PaintPicture(256, paint); });
        entries.push_back({std::string(row.key), WallBackgroundDefinition::CreateForAddress(address, WallPictures::Aspect)});
    }
    entries.push_back({std::string(WallBackgroundRegistry::OwnPictureKey),
                       WallBackgroundDefinition::CreateForObject(PaintPicture(32, WallPictures::OpenWater))});
    return entries;
}

}

void GlassStock::AddToScene() {
    auto renderManager = RenderManager::Instance();
    renderManager->dayGlassTexture = PaintSurroundings({0.2f, 0.22f, 0.25f}, {0.85f, 0.9f, 0.95f});
    renderManager->nightGlassTexture = PaintSurroundings({0.02f, 0.03f, 0.06f}, {0.1f, 0.15f, 0.3f});
    renderManager->causticsProjectorMaterial = New<Material>(Shader::Find(Shaders::CausticsProjector));
    New<GameObject>("Wall backgrounds")->AddComponent<WallBackgroundRegistry>(CreateWallBackgrounds());
}

}
