#include "core/EngineObjects.h"
#include "engine/assets/ImageConversion.h"
#include "engine/graphics/Graphics.h"
#include "persistence/files/FileOps.h"
#include "player/demos/Demos.h"
#include "player/demos/PictureSheet.h"
#include "rendering/effects/PassChainEffect.h"
#include "rendering/filters/ImageFilters.h"
#include "rendering/painting/TexturePainter.h"
#include "rendering/screenshots/TextureStamp.h"
#include "rendering/stock/Badge.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

constexpr int Width = 320;
constexpr int Height = 180;
constexpr int FilteredScale = 2;   ///< the filters work on more pixels, since their patterns are made for a whole screen

/// Returns the picture some times larger than on the sheet. Halves it before the last step, so that no pixel is skipped.
Ref<RenderTexture> Shrink(const Ref<Texture>& picture, int scale) {
    auto width = std::max(picture->Width() / 2, scale * Width);
    auto height = std::max(picture->Height() / 2, scale * Height);
    auto smaller = New<RenderTexture>(width, height, 0);
    Graphics::Blit(picture, smaller);
    return width > scale * Width ? Shrink(smaller, scale) : smaller;
}

Ref<Texture2D> ReadTank() {
    auto bytes = FileOps::ReadFile(DemoFolder() / "living-planted.png", FileOps::FileStatus, 64 << 20);
    auto picture = New<Texture2D>(1, 1);
    if (!bytes || !ImageConversion::LoadImage(*picture, bytes.Value())) throw InvalidOperationError("The tank's picture can't be read.");
    return picture;
}

/// For filters that need a texture: light that falls in from above, and half covers what lies below it.
Color PaintLight(Vector2 uv) { return Color::Lerp({0, 0.1f, 0.25f, 0.5f}, {1, 0.9f, 0.7f, 0.5f}, uv.y); }

Ref<RenderTexture> Filter(const Ref<RenderTexture>& tank, const ImageFilterKind& kind, GameObject& holder, const Ref<Texture2D>& light) {
    auto filter = ImageFilters::AddTo(holder, kind.name);
    for (auto& setting : kind.settings)
        if (setting.isTexture && std::ranges::count(kind.needs, setting.id) != 0) filter->Set(setting.id, light);
    for (auto& setting : kind.example) filter->Set(setting);
    auto filtered = New<RenderTexture>(tank->Width(), tank->Height(), 0);
    filter->Apply(tank, filtered);
    return Shrink(filtered, 1);
}

/// Turns the picture into a painting with a badge in its corner, and writes it.
void WritePainting(const Ref<Texture2D>& picture, GameObject& holder) {
    auto source = New<RenderTexture>(picture->Width(), picture->Height(), 0);
    auto painted = New<RenderTexture>(picture->Width(), picture->Height(), 0);
    Graphics::Blit(picture, source);
    holder.AddComponent<PassChainEffect>()->OnRenderImage(source, painted);
    auto image = EngineObjects::ReadRenderTexture(painted, TextureFormat::RGB24);
    image = TextureStamp::Stamp(image, *PaintBadge(), StampAnchor::BottomRight, 0.14f, 0.03f);
    WriteDemoPicture("living-painted.png", *image);
}

}

void PlayFilterSheet(ServiceContainer& /*services*/) {
    World::Current().drawMode = DrawMode::OnRequest;
    auto& kinds = ImageFilters::All();
    PictureSheet sheet({.columns = 6, .width = Width, .height = Height}, int(kinds.size()) + 1);
    auto picture = ReadTank();
    auto tank = Shrink(picture, FilteredScale);
    auto light = TexturePainter::Paint(64, PaintLight);
    auto holder = New<GameObject>("Filters");
    sheet.Add(Shrink(tank, 1), "Unfiltered");
    for (auto& kind : kinds) sheet.Add(Filter(tank, kind, *holder, light), kind.name.substr(0, kind.name.rfind("Filter")));
    WriteDemoPicture("living-filters.png");
    WritePainting(picture, *holder);
    std::printf("The planted tank through %zu filters is build/demos/living-filters.png, and painted living-painted.png.\n", kinds.size());
}

}
