/*
 * Shapes a string when its layout is asked for and turns the visible lines into textured
 * rectangles. Two layouts are kept, one without limits and one for a width; `Shape` renews either
 * when its format differs. The setters therefore only store the value and report the change.
 * Layouts are in pixels of the screen and rectangles in units, so `PixelsPerUnit` converts on the
 * way in and out.
 */
#include "engine/ui/text/TextGraphic.h"
#include "engine/ui/InterfaceSystem.h"
#include "engine/ui/layout/Stack.h"

namespace engine {

void TextGraphic::SetText(std::string text) {
    if (text_ == text) return;
    text_ = std::move(text);
    // The kept layouts remember their format but not their text, so they must be dropped here. The
    // other setters needn't do so, as their values are part of the format.
    natural_.reset();
    fitted_.reset();
    SetDirty();
    Stack::MarkLayoutChanged(GetGameObject());
}

void TextGraphic::SetLook(const Look& look) {
    if (look_ == look) return;
    look_ = look;
    SetDirty();
    Stack::MarkLayoutChanged(GetGameObject());
}

void TextGraphic::SetHanShapes(HanShapes shapes) {
    if (hanShapes_ == shapes) return;
    hanShapes_ = shapes;
    SetDirty();
    Stack::MarkLayoutChanged(GetGameObject());
}

const TextLayout& TextGraphic::Shape(std::optional<ShapedText>& kept, float maxWidth) {
    TextFormat format{.font = look_.font,
                      .style = look_.fontStyle,
                      .hanShapes = hanShapes_,
                      .size = look_.fontSize * PixelsPerUnit(),
                      .lineSpacing = look_.lineSpacing,
                      .maxWidth = maxWidth,
                      .wraps = maxWidth > 0 && look_.horizontalOverflow == HorizontalOverflow::Wrap,
                      .maxLines = look_.maxLines};
    // The format includes the size in pixels, so a new scale also shapes again. The returned
    // reference points into `kept` and holds until that is replaced or reset.
    if (!kept || kept->format != format) kept = {format, InterfaceSystem::Current().GetFonts().Layout(text_, format)};
    return kept->layout;
}

const TextLayout& TextGraphic::NaturalLayout() { return Shape(natural_, 0); }

const TextLayout& TextGraphic::FittedLayout(float width) {
    auto& natural = NaturalLayout();
    auto fits = look_.horizontalOverflow == HorizontalOverflow::Overflow || natural.width <= width;
    // A width of 0 would mean unlimited to `Shape`, so the natural layout serves for it as well.
    return fits || !(width > 0) ? natural : Shape(fitted_, width);
}

Vector2 TextGraphic::PreferredSize(float width) {
    auto scale = PixelsPerUnit();
    auto wraps = look_.horizontalOverflow == HorizontalOverflow::Wrap;
    // Only a wrapping text depends on the offered width. One that ends in an ellipsis asks for its
    // full width.
    auto& layout = wraps ? FittedLayout(width * scale) : NaturalLayout();
    // Rounded up to whole pixels: 100.2 pixels at a scale of 2 become 50.5 units.
    return {std::ceil(layout.width) / scale, layout.Height() / scale};
}

int TextGraphic::ShownLineCount(const TextLayout& layout, float height) const {
    auto count = int(layout.lines.size());
    if (look_.verticalOverflow == VerticalOverflow::Overflow || !(layout.Height() > height)) return count;
    constexpr float Tolerance = 0.5f;   // pixels
    // Three lines of 20 in a height of 59.6 are all shown, as 60.1 / 20 gives 3. One line is shown
    // even when none fits.
    return std::max(Mathf::FloorToInt((height + Tolerance) / layout.lineHeight), 1);
}

void TextGraphic::OnPopulateMesh(UiMesh& mesh) {
    auto rect = GetRectTransform().GetRect();
    if (!(rect.width > 0) && look_.horizontalOverflow != HorizontalOverflow::Overflow) return;
    auto scale = PixelsPerUnit();
    auto& layout = FittedLayout(rect.width * scale);
    auto lineCount = ShownLineCount(layout, rect.height * scale);

    // The anchors are numbered in rows of three: `MiddleRight` is 5, which gives 1 across and 0.5
    // down.
    auto alignX = float(int(look_.alignment) % 3) / 2;   // 0 to the left, 1 to the right
    auto alignY = float(int(look_.alignment) / 3) / 2;   // 0 at the top, 1 at the bottom
    auto height = layout.lineHeight * float(lineCount) / scale;
    // Only the shown lines count, so a truncated text is aligned by what remains of it.
    Vector2 upperLeft(rect.x, rect.YMax() - (rect.height - height) * alignY);
    mesh.pixelPoint = upperLeft;

    auto& fonts = InterfaceSystem::Current().GetFonts();
    auto addGlyphs = [&](const Vector2& offset, const Color& color) {
        for (auto& glyph : layout.glyphs) {
            // Glyphs are in the order of their lines, so none after this one is visible.
            if (glyph.line >= lineCount) return;
            // Each line is aligned by its own width: one of 120 centred in 200 moves by 40.
            auto x = glyph.x + (rect.width * scale - layout.lines[std::size_t(glyph.line)].width) * alignX;
            // `FittedLayout` has filled `natural_` in any case. Its format differs from the fitted
            // one only in the width and wrapping.
            auto image = fonts.Find(glyph, natural_->format, x);
            if (image.area.width == 0) continue;
            auto baseline = -layout.ascent - layout.lineHeight * float(glyph.line) + std::round(glyph.y);
            // The image's area counts from the whole pixel, hence `floor`; the fraction of `x` has
            // already chosen the image in `Find`.
            auto corner = upperLeft + offset + Vector2(std::floor(x) + image.area.x, baseline + image.area.y) / scale;
            mesh.AddGlyph({corner.x, corner.y, image.area.width / scale, image.area.height / scale}, image.uv, color);
        }
    };

    auto color = ShownColor();
    // Copies are added before the text so that it is drawn over them.
    for (auto& effect : GetGameObject().GetComponents<TextEffect>()) {
        if (!effect->IsActiveAndEnabled()) continue;
        auto copyColor = effect->effectColor;
        if (effect->useGraphicAlpha) copyColor.a *= color.a;
        for (auto& direction : effect->CopyDirections()) {
            auto distance = Vector2::Scale(effect->effectDistance, direction) * scale;
            // Whole pixels keep a copy as sharp as the text: 1.25 pixels become 1.
            addGlyphs(Vector2(std::round(distance.x), std::round(distance.y)) / scale, copyColor);
        }
    }
    addGlyphs({}, color);
}

void TextEffect::MarkTextChanged() {
    if (auto text = GetGameObject().GetComponent<TextGraphic>()) text->SetDirty();
}

std::span<const Vector2> TextShadow::CopyDirections() const {
    static constexpr Vector2 Directions[] = {{1, 1}};
    return Directions;
}

std::span<const Vector2> TextOutline::CopyDirections() const {
    static constexpr Vector2 Directions[] = {{1, 1}, {1, -1}, {-1, -1}, {-1, 1}};
    return Directions;
}

}
