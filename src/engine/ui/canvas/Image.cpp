#include "engine/ui/canvas/Image.h"

namespace engine {

/// Returns the graphic's rectangle with its edges on whole pixels: there they are sharp, and equal lines look equal.
static Rect AlignToPixels(const Graphic& graphic, UiMesh& mesh) {
    auto area = graphic.GetRectTransform().GetRect();
    auto pixels = graphic.PixelsPerUnit();
    for (auto length : {&area.width, &area.height})
        if (*length > 0) *length = std::max(std::round(*length * pixels), 1.0f) / pixels;
    mesh.pixelPoint = area.Position();
    return area;
}

void Image::SetSprite(const Ref<Sprite>& sprite) {
    if (sprite_ == sprite) return;
    sprite_ = sprite;
    SetDirty();
}

Ref<Texture> Image::GetTexture() const { return Alive(sprite_) ? sprite_->texture : nullptr; }

void Image::OnPopulateMesh(UiMesh& mesh) {
    auto area = AlignToPixels(*this, mesh);
    if (look.shadow.a > 0) {
        Rect shadow{area.x + look.shadowOffset.x, area.y + look.shadowOffset.y, area.width, area.height};
        mesh.AddShadow(shadow, {.top = look.shadow, .radius = look.radius + look.shadowSize / 2, .softness = look.shadowSize}, area,
                       look.radius);
    }

    UiMesh::BoxLook box{.top = ShownColor(), .radius = look.radius, .borderWidth = look.borderWidth, .border = look.border};
    if (box.top.a <= 0 && look.border.a <= 0) return;
    box.bottom = box.top * (1 - look.shade);
    box.bottom.a = box.top.a;
    if (look.isGlass) box.fill = UiFill::Glass;
    else if (auto texture = GetTexture()) {
        box.fill = UiFill::Texture;
        Vector2 pixel(1 / float(texture->Width()), 1 / float(texture->Height()));
        box.uv = {sprite_->rect.x * pixel.x, sprite_->rect.y * pixel.y, sprite_->rect.width * pixel.x, sprite_->rect.height * pixel.y};
    }
    mesh.AddBox(area, box);
}

void RawImage::SetTexture(const Ref<Texture>& texture) {
    if (texture_ == texture) return;
    texture_ = texture;
    SetDirty();
}

void RawImage::OnPopulateMesh(UiMesh& mesh) {
    auto color = ShownColor();
    if (Alive(texture_) && color.a > 0)
        mesh.AddBox(AlignToPixels(*this, mesh), {.top = color, .bottom = color, .radius = radius, .fill = UiFill::Texture});
}

}
