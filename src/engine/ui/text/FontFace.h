#pragma once
#include "engine/ui/text/TextLayout.h"
#include <filesystem>
#include <memory>
#include <string_view>

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct hb_buffer_t;
struct hb_font_t;

namespace engine {

/// Eight bits of coverage a pixel, the upper row first. The memory is the face's, until it draws the next glyph.
struct GlyphBitmap {
    int width = 0;
    int height = 0;
    int left = 0;   ///< of the first column, from the pen
    int top = 0;    ///< above the baseline
    int rowLength = 0;
    const unsigned char* pixels = nullptr;
};

/// One font file. Shapes texts and draws glyphs, both without hinting.
class FontFace {
public:
    /// `boldness` thickens the strokes of a font that has no bold style, by that share of the size.
    FontFace(FT_LibraryRec_* library, const std::filesystem::path& file, float boldness = 0);

    // For a size of 1
    float Ascent() const { return ascent_; }
    float Descent() const { return descent_; }

    bool Has(char32_t character) const { return Find(character).index != 0; }
    /// Appends the glyphs of a part of the text, with pens from `pen` on, and returns where the next one stands.
    /// Characters of languages that are written from right to left stand from left to right.
    double Shape(std::string_view text, int start, int end, float size, double pen, std::vector<PlacedGlyph>& glyphs);
    /// `shift` moves the outline to the right, in pixels.
    GlyphBitmap Draw(std::uint32_t glyph, float size, float shift);

private:
    template <class T> using Handle = std::unique_ptr<T, void (*)(T*)>;
    struct Glyph {
        std::uint32_t index = 0;
        int width = 0;   ///< in the font's units
    };
    Glyph Find(char32_t character) const;

    Handle<FT_FaceRec_> face_;
    Handle<hb_font_t> font_;
    Handle<hb_buffer_t> buffer_;
    float unitsPerSize_ = 1;
    float ascent_ = 0;
    float descent_ = 0;
    Glyph space_;     ///< in the place of control characters
    Glyph missing_;   ///< in the place of characters that no font has
    float drawnSize_ = 0;
    float boldness_ = 0;
};

}
