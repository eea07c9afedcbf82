#pragma once
#include <cstdint>
#include <vector>

namespace engine {

enum class Font : std::uint8_t { Text, Display, Icons };
enum class FontStyle : std::uint8_t { Regular, Medium, SemiBold };
/// In which country's shapes Chinese characters are drawn. The characters are the same, but many look different.
enum class HanShapes : std::uint8_t { Chinese, Japanese };

/// What a text is shaped with. Lengths are pixels of the screen.
struct TextFormat {
    Font font = Font::Text;
    FontStyle style = FontStyle::Regular;   ///< of `Font::Text`; the others have one
    HanShapes hanShapes = HanShapes::Chinese;
    float size = 18;
    float lineSpacing = 1;
    float maxWidth = 0;   ///< 0: unlimited
    bool wraps = false;   ///< otherwise a line that is too wide ends in an ellipsis
    int maxLines = 0;     ///< of wrapped text: the last one ends in an ellipsis; 0: unlimited

    bool operator==(const TextFormat&) const = default;
};

struct PlacedGlyph {
    std::uint32_t glyph = 0;
    float x = 0;   ///< of the pen, from the line's start
    float y = 0;   ///< above the baseline
    int line = 0;
    int byte = 0;            ///< where its character begins in the text
    std::uint8_t face = 0;   ///< the font that has it, as `Fonts` counts them
};

/// A shaped text: lines from the top, pens from the left, in pixels.
struct TextLayout {
    struct Line {
        float width = 0;
        int firstByte = 0;
        int endByte = 0;
    };

    std::vector<PlacedGlyph> glyphs;
    std::vector<Line> lines;
    float width = 0;
    float lineHeight = 0;
    float ascent = 0;   ///< from a line's top to its baseline

    float Height() const { return lineHeight * float(lines.size()); }
    /// The caret's place before the byte, in a text of one line.
    float CaretAt(int byte) const;
    /// The byte before which a caret at `x` would stand.
    int ByteAt(float x) const;
};

}
