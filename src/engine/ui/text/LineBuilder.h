#pragma once
#include "engine/ui/text/FontChain.h"

namespace engine {

/// Adds lines to a layout, from top to bottom.
class LineBuilder {
public:
    LineBuilder(const FontChain& fonts, const TextFormat& format, TextLayout& layout) : fonts_(fonts), format_(format), layout_(layout) {}

    /// Adds a text without line breaks, wrapped or cut as the format says.
    void Add(std::string_view text, int firstByte);

private:
    /// Breaks the glyphs from `first` on where the language allows it. A word that is wider than a line is split.
    void Wrap(std::string_view text, std::size_t first, float width);
    /// Makes the glyphs from `first` on the last line that the format allows, which ends in an ellipsis if they are too wide.
    void AddLastLine(std::string_view text, std::size_t first, float width);
    /// Removes the last of the glyphs from `first` on until an ellipsis fits behind them, and returns the new width.
    float Shorten(std::string_view text, std::size_t first);
    bool IsTooWide(float width) const;
    /// Makes the glyphs from `first` to `end` a line.
    void FinishLine(std::size_t first, std::size_t end, float width, int endByte);

    const FontChain& fonts_;
    const TextFormat& format_;
    TextLayout& layout_;
    int firstByte_ = 0;   ///< of the text that is being added
};

}
