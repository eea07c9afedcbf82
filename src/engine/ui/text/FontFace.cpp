/*
 * Opens a font file twice: HarfBuzz turns text into placed glyphs, FreeType draws them. Shape()
 * gets advances in the font's units and scales them to pixels. Draw() sets the size, changes the
 * outline and renders it, in that order, and its result points into memory that the face reuses.
 */
#include "engine/ui/text/FontFace.h"
#include "base/Errors.h"
#include <ft2build.h>
#include <hb.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace engine {

static FT_FaceRec_* OpenFace(FT_LibraryRec_* library, const std::filesystem::path& file) {
    FT_Face face = nullptr;
    if (FT_New_Face(library, file.c_str(), 0, &face) != 0) throw game::Error("The font " + file.string() + " can't be read.");
    return face;
}

static hb_font_t* OpenShaper(const std::filesystem::path& file) {
    auto blob = hb_blob_create_from_file(file.c_str());
    auto face = hb_face_create(blob, 0);
    auto font = hb_font_create(face);
    // The font holds its own reference to the face, and the face to the blob, so these two can be
    // released here.
    hb_face_destroy(face);
    hb_blob_destroy(blob);
    return font;
}

// Members are initialized in the order of their declaration: the metrics need `unitsPerSize_`, and
// Find() needs `font_`. FreeType counts the descender as negative below the baseline, hence the
// minus.
FontFace::FontFace(FT_LibraryRec_* library, const std::filesystem::path& file, float boldness)
    : face_(OpenFace(library, file), [](FT_Face face) { FT_Done_Face(face); }),
      font_(OpenShaper(file), hb_font_destroy),
      buffer_(hb_buffer_create(), hb_buffer_destroy),
      unitsPerSize_(face_->units_per_EM),
      ascent_(face_->ascender / unitsPerSize_),
      descent_(-face_->descender / unitsPerSize_),
      space_(Find(U' ')),
      missing_(Find(U'□')),
      boldness_(boldness) {}

FontFace::Glyph FontFace::Find(char32_t character) const {
    std::uint32_t glyph = 0;
    hb_font_get_nominal_glyph(font_.get(), character, &glyph);
    return {glyph, hb_font_get_glyph_h_advance(font_.get(), glyph)};
}

double FontFace::Shape(std::string_view text, int start, int end, float size, double pen, std::vector<PlacedGlyph>& glyphs) {
    auto buffer = buffer_.get();
    hb_buffer_clear_contents(buffer);
    // The whole text goes in with the range, so HarfBuzz knows the neighbours of the run and
    // clusters are byte offsets into the whole text.
    hb_buffer_add_utf8(buffer, text.data(), int(text.size()), unsigned(start), end - start);
    // Must precede the guess, which fills in only what is unset.
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_guess_segment_properties(buffer);
    // Digits of one width: a value that changes doesn't shift what follows it.
    static constexpr hb_feature_t Features[] = {{HB_TAG('t', 'n', 'u', 'm'), 1, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END}};
    hb_shape(font_.get(), buffer, Features, std::size(Features));

    unsigned count = 0;
    auto infos = hb_buffer_get_glyph_infos(buffer, &count);
    auto positions = hb_buffer_get_glyph_positions(buffer, &count);
    double pixels = size / unitsPerSize_;
    for (unsigned i = 0; i < count; ++i) {
        Glyph glyph{infos[i].codepoint, positions[i].x_advance};
        // The cast matters where char is signed: bytes of multibyte characters would be negative
        // and pass for control characters.
        auto isControl = static_cast<unsigned char>(text[infos[i].cluster]) < ' ';
        if (isControl) glyph = space_;
        else if (glyph.index == 0) glyph = missing_;
        glyphs.push_back({.glyph = glyph.index,
                          .x = float(pen + positions[i].x_offset * pixels),
                          .y = float(positions[i].y_offset * pixels),
                          .byte = int(infos[i].cluster)});
        pen += glyph.width * pixels;
    }
    return pen;
}

GlyphBitmap FontFace::Draw(std::uint32_t glyph, float size, float shift) {
    constexpr float Subpixels = 64;
    // FreeType takes 64ths of a point, and 72 dots per inch make a point a pixel: size 16 becomes
    // 1024.
    if (drawnSize_ != size) FT_Set_Char_Size(face_.get(), 0, FT_F26Dot6(std::lround(size * Subpixels)), 72, 72);
    drawnSize_ = size;
    if (FT_Load_Glyph(face_.get(), glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
    auto& slot = *face_->glyph;
    auto thickening = FT_Pos(boldness_ * size * Subpixels);
    if (thickening > 0) FT_Outline_Embolden(&slot.outline, thickening);
    // Emboldening extends the outline to the right and up, so half of it is taken back on both
    // axes to keep the glyph centred.
    FT_Outline_Translate(&slot.outline, FT_Pos(shift * Subpixels) - thickening / 2, -thickening / 2);
    if (FT_Render_Glyph(&slot, FT_RENDER_MODE_NORMAL) != 0) return {};
    return {int(slot.bitmap.width), int(slot.bitmap.rows), slot.bitmap_left, slot.bitmap_top, slot.bitmap.pitch, slot.bitmap.buffer};
}

}
