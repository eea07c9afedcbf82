#pragma once
#include "engine/assets/Texture2D.h"
#include "engine/ui/text/TextLayout.h"
#include <memory>
#include <string_view>

namespace engine {

/// A world's fonts, and the atlas of the glyphs that were drawn so far. Characters without a glyph
/// and broken UTF-8 are shown as boxes.
class Fonts {
public:
    /// Throws, naming the missing package, when a font file can't be found.
    static void RequireFiles();

    /// Also throws without the files.
    Fonts();
    ~Fonts();

    TextLayout Layout(std::string_view text, const TextFormat& format);

    struct GlyphImage {
        Rect uv;     ///< in the atlas
        Rect area;   ///< in pixels, upwards, from the whole pixel at or before the pen; empty for a space
    };
    /// Draws the glyph into the atlas when it is new. `x` is the pen's place on the screen: there are four images within a pixel.
    GlyphImage Find(const PlacedGlyph& glyph, const TextFormat& format, float x);
    /// Eight bits of coverage a pixel.
    const Ref<Texture2D>& Atlas();
    /// Rises when the atlas was full and has been emptied: all texts must be drawn again.
    std::uint32_t AtlasVersion() const;
    /// How many texts were laid out. For measurements.
    int ShapingCount() const;

private:
    struct Library;
    std::unique_ptr<Library> library_;
};

}
