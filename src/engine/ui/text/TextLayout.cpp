/*
 * Converts between bytes and caret places in a text of one line, relying on glyphs sorted by byte.
 */
#include "engine/ui/text/TextLayout.h"

namespace engine {

float TextLayout::CaretAt(int byte) const {
    auto next = std::ranges::lower_bound(glyphs, byte, {}, &PlacedGlyph::byte);
    return next == glyphs.end() ? width : next->x;
}

int TextLayout::ByteAt(float x) const {
    for (std::size_t i = 0; i < glyphs.size(); ++i) {
        auto end = i + 1 < glyphs.size() ? glyphs[i + 1].x : width;
        // A glyph from 10 to 20 gives its own byte up to 15, and beyond that the next one's.
        if (x < (glyphs[i].x + end) / 2) return glyphs[i].byte;
    }
    return lines.empty() ? 0 : lines.back().endByte;
}

}
