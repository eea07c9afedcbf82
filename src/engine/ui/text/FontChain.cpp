/*
 * Splits a text into runs that one font can draw and has each font shape its run, so fonts mix
 * where the text's own lacks characters. The pen passes from run to run, which joins them into one
 * line.
 */
#include "engine/ui/text/FontChain.h"
#include <algorithm>
#include <unicode/utf8.h>

namespace engine {

std::uint8_t FontChain::FindFace(char32_t character) const {
    constexpr char32_t FirstAfterAscii = 0x80;
    // Skips the search for ASCII, which stays with the text's own font even if that lacks the
    // character.
    if (character < FirstAfterAscii) return order_[0];
    auto found = std::ranges::find_if(order_, [&](auto face) { return faces_[face].Has(character); });
    return found == order_.end() ? order_[0] : *found;
}

std::pair<int, std::uint8_t> FontChain::FindRun(std::string_view text, int start) const {
    auto face = order_[0];
    for (int end = start, next = start;; end = next) {
        if (end == int(text.size())) return {end, face};
        UChar32 character = 0;   // below 0 for broken UTF-8
        U8_NEXT(text.data(), next, int(text.size()), character);
        auto needed = character < 0 ? order_[0] : FindFace(char32_t(character));
        // The first character chooses the font, and the run stops before the first one that needs
        // another.
        if (end == start) face = needed;
        else if (needed != face) return {end, face};
    }
}

float FontChain::Shape(std::string_view text, int firstByte, float size, std::vector<PlacedGlyph>& glyphs) const {
    double pen = 0;
    for (int start = 0; start < int(text.size());) {
        auto [end, face] = FindRun(text, start);
        auto first = glyphs.size();
        pen = faces_[face].Shape(text, start, end, size, pen, glyphs);
        for (auto i = first; i < glyphs.size(); ++i) {
            glyphs[i].face = face;
            glyphs[i].byte += firstByte;
        }
        start = end;
    }
    return float(pen);
}

}
