/*
 * Packs glyph bitmaps into rows of one square byte array and hands it out as a texture. A caller
 * tries `Find` first and calls `Add` on a miss, which reserves room, emptying the atlas when there
 * is none, and marks the texture as stale. `GetTexture` then uploads the whole array once, however
 * many glyphs were added.
 */
#include "engine/ui/text/GlyphAtlas.h"
#include "engine/scene/Time.h"

namespace engine {

const Fonts::GlyphImage* GlyphAtlas::Find(std::uint64_t key) const {
    auto found = images_.find(key);
    return found == images_.end() ? nullptr : &found->second;
}

Fonts::GlyphImage GlyphAtlas::Add(std::uint64_t key, const GlyphBitmap& bitmap) {
    // A glyph without pixels is kept under its key too, so the next `Find` succeeds, but it takes
    // no room.
    if (bitmap.width == 0 || bitmap.height == 0) return images_[key] = {};
    while (!Reserve(bitmap.width, bitmap.height)) Empty();

    auto side = float(side_);
    auto width = float(bitmap.width);
    auto height = float(bitmap.height);
    for (int row = 0; row < bitmap.height; ++row) {
        // The bitmap's first row is its top, while rows in the atlas count upwards: of a bitmap 10
        // high, row 0 goes to `rowY_` + 9.
        auto pixel = std::size_t(rowY_ + bitmap.height - 1 - row) * std::size_t(side_) + std::size_t(nextX_);
        std::copy_n(bitmap.pixels + row * bitmap.rowLength, bitmap.width, pixels_.begin() + std::ptrdiff_t(pixel));
    }
    GlyphImage image{.uv = {float(nextX_) / side, float(rowY_) / side, width / side, height / side},
                     .area = {float(bitmap.left), float(bitmap.top - bitmap.height), width, height}};
    nextX_ += bitmap.width + Gap;
    isUploaded_ = false;
    return images_[key] = image;
}

bool GlyphAtlas::Reserve(int width, int height) {
    // With a side of 1024 and `nextX_` at 1000, a width of 30 needs 1031, so a new row begins
    // above the tallest glyph of this one.
    if (nextX_ + width + Gap > side_) {
        nextX_ = Gap;
        rowY_ += rowHeight_ + Gap;
        rowHeight_ = 0;
    }
    rowHeight_ = std::max(rowHeight_, height);
    return nextX_ + width + Gap <= side_ && rowY_ + height + Gap <= side_;
}

void GlyphAtlas::Empty() {
    // Full again while the visible texts are drawn again: together they need more room.
    auto frame = Time::FrameCount();
    if (frame == emptiedFrame_) side_ = std::min(side_ * 2, MaxSide);
    emptiedFrame_ = frame;

    images_.clear();
    pixels_.assign(std::size_t(side_) * std::size_t(side_), 0);
    nextX_ = Gap;
    rowY_ = Gap;
    rowHeight_ = 0;
    ++version_;
}

const Ref<Texture2D>& GlyphAtlas::GetTexture() {
    if (isUploaded_) return texture_;
    if (!texture_) texture_ = New<Texture2D>(side_, side_, TextureFormat::Alpha8);
    if (texture_->Width() != side_) texture_->Reinitialize(side_, side_, TextureFormat::Alpha8);
    texture_->wrapMode = TextureWrapMode::Clamp;
    texture_->LoadRawTextureData(pixels_);
    isUploaded_ = true;
    return texture_;
}

}
