#pragma once
#include "engine/ui/text/FontFace.h"
#include <vector>

namespace engine {

/// The fonts that a text is drawn with: its own, then those that have the characters it lacks.
class FontChain {
public:
    /// `order` holds places in `faces`, which must outlive the chain.
    FontChain(std::vector<FontFace>& faces, std::vector<std::uint8_t> order) : faces_(faces), order_(std::move(order)) {}

    const FontFace& OwnFace() const { return faces_[order_[0]]; }
    /// Appends the glyphs of a text without line breaks, whose pens begin at 0, and returns its width. Bytes count from `firstByte`.
    float Shape(std::string_view text, int firstByte, float size, std::vector<PlacedGlyph>& glyphs) const;

private:
    /// Returns the text's own font for a character that none has.
    std::uint8_t FindFace(char32_t character) const;
    /// Returns the end of the characters from `start` on that the same font draws, and that font.
    std::pair<int, std::uint8_t> FindRun(std::string_view text, int start) const;

    std::vector<FontFace>& faces_;
    std::vector<std::uint8_t> order_;
};

}
