#include "player/demos/PictureSheet.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Image.h"

namespace game {

using namespace engine;

PictureSheet::PictureSheet(const Layout& layout, int count) : layout_(layout) {
    auto rows = (count + layout.columns - 1) / layout.columns;
    GraphicsSystem::Current().ResizeScreen(layout.columns * (layout.width + Gap) + Gap, rows * (layout.height + CaptionHeight + Gap) + Gap);
    canvas_->AddComponent<RectTransform>();
    unit_ = 1 / canvas_->AddComponent<Canvas>()->Scale();
    column_ = Box(*canvas_).Column({.spacing = Gap * unit_, .padding = Gap * unit_});
    column_.Rect().Stretch();
    column_.Surface(Style::Ground);
}

void PictureSheet::Add(const Ref<Texture>& picture, std::string_view caption) {
    if (count_++ % layout_.columns == 0) row_ = column_.Row({.spacing = Gap * unit_});
    auto width = float(layout_.width) * unit_;
    auto cell = row_.Column({.spacing = 0});
    cell.Part("Picture", {.width = width, .height = float(layout_.height) * unit_}).Add<RawImage>()->SetTexture(picture);
    cell.Label(TextLook::Caption, std::string(caption), {.width = width, .height = CaptionHeight * unit_});
}

}
