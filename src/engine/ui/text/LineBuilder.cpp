/*
 * Turns text into finished lines at the end of a layout. `Add` shapes the text in one piece, then
 * wraps it, shortens it or takes it as it is; each way ends in `FinishLine`, which moves the pens
 * to the line's start and records the line. Until then pens count from the start of the shaped
 * text. A glyph's byte counts from `firstByte`, so that must be subtracted before indexing the
 * text.
 */
#include "engine/ui/text/LineBuilder.h"
#include "engine/ui/text/TextBreaks.h"

namespace engine {

void LineBuilder::Add(std::string_view text, int firstByte) {
    firstByte_ = firstByte;
    auto first = layout_.glyphs.size();
    auto width = fonts_.Shape(text, firstByte, format_.size, layout_.glyphs);
    if (format_.wraps && IsTooWide(width)) return Wrap(text, first, width);
    if (format_.font != Font::Icons && IsTooWide(width)) width = Shorten(text, first);
    FinishLine(first, layout_.glyphs.size(), width, firstByte + int(text.size()));
}

bool LineBuilder::IsTooWide(float width) const {
    constexpr float Tolerance = 0.5f;   // callers convert widths between units and pixels
    return format_.maxWidth > 0 && width > format_.maxWidth + Tolerance;
}

void LineBuilder::Wrap(std::string_view text, std::size_t first, float width) {
    auto& glyphs = layout_.glyphs;
    auto isSpace = [&](std::size_t glyph) { return text[std::size_t(glyphs[glyph].byte - firstByte_)] == ' '; };
    // A glyph ends where the next pen stands. This works while wrapping because `FinishLine` moves
    // only the glyphs before the next line's start.
    auto endOf = [&](std::size_t glyph) { return glyph + 1 < glyphs.size() ? glyphs[glyph + 1].x : width; };

    auto lineEnds = TextBreaks::LineEnds(text);
    auto nextEnd = lineEnds.begin();
    auto lineStart = first;
    auto wordStart = first;
    for (auto i = first; i < glyphs.size(); ++i) {
        if (i > first && glyphs[i].byte == glyphs[i - 1].byte) continue;   // a part of the same character
        // Moves the word's start to the last permitted break at or before this glyph.
        while (nextEnd != lineEnds.end() && *nextEnd <= glyphs[i].byte - firstByte_) {
            wordStart = i;
            ++nextEnd;
        }
        if (isSpace(i)) continue;   // spaces may stand beyond the edge
        // With a limit of 100, a word from 80 and a glyph ending at 105, the line ends at 80 and
        // the glyph then ends at 25. It loops because the rest may still be too wide; a single
        // character stays, however wide.
        while (i > lineStart && IsTooWide(endOf(i) - glyphs[lineStart].x)) {
            auto next = wordStart > lineStart ? wordStart : i;
            // Spaces at the end remain glyphs of the line but don't count in its width, which
            // would otherwise shift centred and right-aligned text.
            auto last = next - 1;
            while (last > lineStart && isSpace(last)) --last;
            FinishLine(lineStart, next, endOf(last) - glyphs[lineStart].x, glyphs[next].byte);
            lineStart = next;
            if (int(layout_.lines.size()) + 1 == format_.maxLines) return AddLastLine(text, lineStart, width - glyphs[lineStart].x);
        }
    }
    FinishLine(lineStart, glyphs.size(), width - glyphs[lineStart].x, firstByte_ + int(text.size()));
}

void LineBuilder::AddLastLine(std::string_view text, std::size_t first, float width) {
    auto& glyphs = layout_.glyphs;
    const float start = glyphs[first].x;
    // `Shorten` takes a pen's place as the width before it, so the pens must start at 0 first.
    for (auto i = first; i < glyphs.size(); ++i) glyphs[i].x -= start;
    if (IsTooWide(width)) width = Shorten(text, first);
    FinishLine(first, glyphs.size(), width, firstByte_ + int(text.size()));
}

float LineBuilder::Shorten(std::string_view text, std::size_t first) {
    std::vector<PlacedGlyph> ellipsis;
    auto ellipsisWidth = fonts_.Shape("…", firstByte_ + int(text.size()), format_.size, ellipsis);
    auto& glyphs = layout_.glyphs;
    auto width = 0.0f;
    while (glyphs.size() > first) {
        auto removed = glyphs.back();
        glyphs.pop_back();
        // The pen of the removed glyph is the width of what remains.
        width = removed.x;
        if (glyphs.size() == first) break;
        auto previousByte = glyphs.back().byte;
        // Cuts only between whole characters and not behind a space, so the ellipsis follows a
        // visible character.
        auto isWhole = previousByte != removed.byte && text[std::size_t(previousByte - firstByte_)] != ' ';
        if (isWhole && !IsTooWide(width + ellipsisWidth)) break;
    }
    // In this case the loop above has removed all the glyphs, and the line stays empty.
    if (IsTooWide(ellipsisWidth)) return 0;
    for (auto& dot : ellipsis) {
        dot.x += width;
        glyphs.push_back(dot);
    }
    return width + ellipsisWidth;
}

void LineBuilder::FinishLine(std::size_t first, std::size_t end, float width, int endByte) {
    // Read before the loop, which sets the first pen to 0. A line without glyphs starts and ends
    // at `endByte`.
    auto start = first < end ? layout_.glyphs[first].x : 0;
    for (auto i = first; i < end; ++i) {
        layout_.glyphs[i].x -= start;
        layout_.glyphs[i].line = int(layout_.lines.size());
    }
    layout_.lines.push_back({.width = width, .firstByte = first < end ? layout_.glyphs[first].byte : endByte, .endByte = endByte});
    layout_.width = std::max(layout_.width, width);
}

}
