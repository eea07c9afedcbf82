#pragma once
#include "engine/ui/text/FontFace.h"
#include "engine/ui/text/Fonts.h"
#include <unordered_map>

namespace engine {

/// One texture that holds the images of glyphs, in rows. When it is full it is emptied, and made larger if that happens twice in a frame.
class GlyphAtlas {
public:
    using GlyphImage = Fonts::GlyphImage;

    /// Returns null for an unknown glyph.
    const GlyphImage* Find(std::uint64_t key) const;
    GlyphImage Add(std::uint64_t key, const GlyphBitmap& bitmap);

    /// Eight bits of coverage a pixel.
    const Ref<Texture2D>& GetTexture();
    /// Rises when the atlas is emptied: all images are invalid then.
    std::uint32_t Version() const { return version_; }

private:
    static constexpr int MaxSide = 8192;
    static constexpr int Gap = 1;   ///< keeps neighbours out of a filtered glyph
    void Empty();
    /// Returns whether the current or the next row has room, and moves there.
    bool Reserve(int width, int height);

    int side_ = 1024;
    std::unordered_map<std::uint64_t, GlyphImage> images_;
    game::Bytes pixels_ = game::Bytes(std::size_t(side_) * std::size_t(side_));
    Ref<Texture2D> texture_;
    bool isUploaded_ = false;
    int nextX_ = Gap;
    int rowY_ = Gap;
    int rowHeight_ = 0;
    std::uint32_t version_ = 0;
    int emptiedFrame_ = -1;
};

}
