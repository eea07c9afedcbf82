#include "engine/assets/ImageConversion.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Image.h"
#include "persistence/files/FileOps.h"
#include "player/demos/Demos.h"
#include "rendering/filters/ImageFilters.h"
#include "rendering/painting/TexturePainter.h"
#include "ui/kit/Box.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

constexpr int Columns = 6;
constexpr int Width = 320;
constexpr int Height = 180;
constexpr int Gap = 12;
constexpr int CaptionHeight = 26;

/// Halves the picture before the last step, so that no pixel is skipped.
Ref<RenderTexture> Shrink(const Ref<Texture>& picture) {
    auto halfWidth = picture->Width() / 2;
    auto halfHeight = picture->Height() / 2;
    if (halfWidth < Width) halfWidth = Width, halfHeight = Height;
    auto smaller = New<RenderTexture>(halfWidth, halfHeight, 0);
    Graphics::Blit(picture, smaller);
    return halfWidth > Width ? Shrink(smaller) : smaller;
}

Ref<RenderTexture> ReadTank() {
    auto bytes = FileOps::ReadFile(DemoFolder() / "living-planted.png", FileOps::FileStatus, 64 << 20);
    auto picture = New<Texture2D>(1, 1);
    if (!bytes || !ImageConversion::LoadImage(*picture, bytes.Value())) throw InvalidOperationError("The tank's picture can't be read.");
    return Shrink(picture);
}

/// For filters that need a texture: light that falls in from above, and half covers what lies below it.
Color PaintLight(Vector2 uv) { return Color::Lerp({0.1f, 0.3f, 0.4f, 0.5f}, {1, 0.9f, 0.7f, 0.5f}, uv.y * uv.y); }

Ref<RenderTexture> Filter(const Ref<RenderTexture>& tank, const ImageFilterKind& kind, GameObject& holder, const Ref<Texture2D>& light) {
    auto filter = ImageFilters::AddTo(holder, kind.name);
    for (auto& setting : kind.settings)
        if (setting.isTexture) filter->Set(setting.id, light);
    for (auto& setting : kind.example) filter->Set(setting.id, setting.value);
    auto filtered = New<RenderTexture>(Width, Height, 0);
    filter->Apply(tank, filtered);
    return filtered;
}

/// Lays out captioned pictures from left to right and from top to bottom.
class Sheet {
public:
    explicit Sheet(int count) {
        auto rows = (count + Columns - 1) / Columns;
        GraphicsSystem::Current().ResizeScreen(Columns * (Width + Gap) + Gap, rows * (Height + CaptionHeight + Gap) + Gap);
        canvas_->AddComponent<RectTransform>();
        unit_ = 1 / canvas_->AddComponent<Canvas>()->Scale();
        column_ = Box(*canvas_).Column({.spacing = Gap * unit_, .padding = Gap * unit_});
        column_.Rect().Stretch();
        column_.Surface(Style::Ground);
    }
    void Add(const Ref<Texture>& picture, std::string_view caption) {
        if (count_++ % Columns == 0) row_ = column_.Row({.spacing = Gap * unit_});
        auto cell = row_.Column({.spacing = 0});
        cell.Part("Picture", {.width = Width * unit_, .height = Height * unit_}).Add<RawImage>()->SetTexture(picture);
        cell.Label(TextLook::Caption, std::string(caption), {.width = Width * unit_, .height = CaptionHeight * unit_});
    }

private:
    Ref<GameObject> canvas_ = New<GameObject>("Sheet");
    float unit_ = 1;   ///< of the canvas, in a pixel
    Box column_{*canvas_};
    Box row_{*canvas_};
    int count_ = 0;
};

}

void PlayFilterSheet(ServiceContainer& /*services*/) {
    World::Current().drawMode = DrawMode::OnRequest;
    auto& kinds = ImageFilters::All();
    Sheet sheet(int(kinds.size()) + 1);
    auto tank = ReadTank();
    auto light = TexturePainter::Paint(64, PaintLight);
    auto holder = New<GameObject>("Filters");
    sheet.Add(tank, "Unfiltered");
    for (auto& kind : kinds) sheet.Add(Filter(tank, kind, *holder, light), kind.name.substr(0, kind.name.rfind("Filter")));
    WriteDemoPicture("living-filters.png");
    std::printf("The planted tank through %zu filters is build/demos/living-filters.png.\n", kinds.size());
}

}
