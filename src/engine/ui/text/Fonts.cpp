/*
 * Loads the font files, lays out texts line by line and finds the images of their glyphs, which
 * are drawn only when the atlas lacks them. The constructor opens `FontFiles` in order, so a place
 * in that table is also the face number in the chains, the placed glyphs and the atlas keys.
 * Layout() and Find() both limit the size with ShownSize(), so a text is drawn at the size it was
 * measured in.
 */
#include "engine/ui/text/Fonts.h"
#include "base/Errors.h"
#include "engine/system/Application.h"
#include "engine/ui/text/FontChain.h"
#include "engine/ui/text/GlyphAtlas.h"
#include "engine/ui/text/LineBuilder.h"
#include <ft2build.h>
#include FT_FREETYPE_H

namespace engine {

namespace {

/// A text that should be larger is drawn in this size.
constexpr float MaxSize = 400;
constexpr float LineHeight = 1.35f;   // of the size
/// Pens of larger texts stand on whole pixels, those of smaller ones on quarters.
constexpr float MaxQuarterPixelSize = 32;

struct FontFile {
    const char* name;
    const char* package;
    float boldness = 0;   ///< see `FontFace`
};
/// The styles of `Font::Text`, then the other fonts. Then for each but the icons the font that has the characters it lacks,
/// in Chinese and in Japanese shapes.
constexpr FontFile FontFiles[] = {
    {"Inter-Regular.otf", "fonts-inter"},
    {"Inter-Medium.otf", "fonts-inter"},
    {"Inter-SemiBold.otf", "fonts-inter"},
    {"InterDisplay-SemiBold.otf", "fonts-inter"},
    {"materialdesignicons-webfont.ttf", "fonts-materialdesignicons-webfont"},
    {"DroidSansFallbackFull.ttf", "fonts-droid-fallback"},
    {"DroidSansFallbackFull.ttf", "fonts-droid-fallback", 0.015f},
    {"DroidSansFallbackFull.ttf", "fonts-droid-fallback", 0.03f},
    {"DroidSansFallbackFull.ttf", "fonts-droid-fallback", 0.03f},
    {"MTLc3m.ttf", "fonts-motoya-l-cedar"},
    {"MTLc3m.ttf", "fonts-motoya-l-cedar", 0.015f},
    {"MTLc3m.ttf", "fonts-motoya-l-cedar", 0.03f},
    {"MTLc3m.ttf", "fonts-motoya-l-cedar", 0.03f},
};
// Places in `FontFiles`, which must change together with its rows. The fallbacks repeat the order
// of the text fonts, each with a boldness to go with its style.
constexpr std::uint8_t IconFace = 4, FirstChinese = 5, FirstJapanese = 9;

std::filesystem::path Locate(const FontFile& font) {
    auto path = Application::FindNearProgram(std::filesystem::path("fonts") / font.name);
    if (path.empty()) throw game::Error(std::string("The font ") + font.name + " is missing. Install the package " + font.package + ".");
    return path;
}

std::size_t OwnFace(const TextFormat& format) {
    constexpr std::size_t TextStyles = 3;
    // Text styles are their own place in the table. For the other fonts, value 1 gives 3 - 1 + 1 =
    // 3 and value 2 gives 4.
    return format.font == Font::Text ? std::size_t(format.style) : TextStyles - 1 + std::size_t(format.font);
}

/// Returns the fonts of a text, first its own one.
std::vector<std::uint8_t> OrderOf(std::uint8_t own, HanShapes shapes) {
    if (own == IconFace) return {own};
    // Own font 2 has its Chinese fallback at 5 + 2 = 7 and its Japanese one at 9 + 2 = 11.
    const auto chinese = std::uint8_t(FirstChinese + own), japanese = std::uint8_t(FirstJapanese + own);
    // Japanese fonts lack the simplified characters.
    return shapes == HanShapes::Japanese ? std::vector{own, japanese, chinese} : std::vector{own, chinese};
}

FT_Library OpenFreeType() {
    FT_Library library = nullptr;
    if (FT_Init_FreeType(&library) != 0) throw game::Error("FreeType can't be started.");
    return library;
}

/// Returns 0 for a size that shows nothing.
float ShownSize(float size) { return size > 0 ? std::min(size, MaxSize) : 0; }

}

// Members are destroyed from the last to the first, so the faces are closed while FreeType is
// still open. The chains refer to `faces`, which therefore stands before them.
struct Fonts::Library {
    std::unique_ptr<FT_LibraryRec_, void (*)(FT_Library)> freeType{OpenFreeType(), [](FT_Library library) { FT_Done_FreeType(library); }};
    std::vector<FontFace> faces;
    std::vector<FontChain> chains[2];   ///< by `HanShapes` and the text's own font
    GlyphAtlas atlas;
    int shapingCount = 0;
};

void Fonts::RequireFiles() {
    // Locate() throws at the first file that is missing, before any font is opened.
    for (auto& file : FontFiles) Locate(file);
}

Fonts::Fonts() : library_(std::make_unique<Library>()) {
    auto& faces = library_->faces;
    for (auto& file : FontFiles) faces.emplace_back(library_->freeType.get(), Locate(file), file.boldness);
    for (auto shapes : {HanShapes::Chinese, HanShapes::Japanese})
        for (std::uint8_t own = 0; own <= IconFace; ++own) library_->chains[int(shapes)].emplace_back(faces, OrderOf(own, shapes));
}
Fonts::~Fonts() = default;

TextLayout Fonts::Layout(std::string_view text, const TextFormat& format) {
    ++library_->shapingCount;
    TextLayout layout;
    auto shown = format;
    shown.size = ShownSize(format.size);
    if (shown.size == 0) return layout;

    auto& fonts = library_->chains[int(format.hanShapes)][OwnFace(format)];
    auto& face = fonts.OwnFace();
    auto lettersHeight = (face.Ascent() + face.Descent()) * shown.size;
    layout.lineHeight = std::round(shown.size * LineHeight * format.lineSpacing);
    // Centres the letters in the line. Size 20 at spacing 1 gives a line of 27; with an ascent of
    // 1 and a descent of 0.25 the letters take 25, so the baseline lies 1 + 20 = 21 down.
    layout.ascent = std::round((layout.lineHeight - lettersHeight) / 2 + face.Ascent() * shown.size);

    LineBuilder lines(fonts, shown, layout);
    // The `<=` adds an empty line for an empty text and after a final line break: "a\n" gives "a"
    // and "".
    for (std::size_t start = 0; start <= text.size();) {
        auto end = std::min(text.find('\n', start), text.size());
        lines.Add(text.substr(start, end - start), int(start));
        start = end + 1;
    }
    return layout;
}

Fonts::GlyphImage Fonts::Find(const PlacedGlyph& glyph, const TextFormat& format, float x) {
    auto size = ShownSize(format.size);
    if (size == 0) return {};
    // Floor keeps the fraction between 0 and 1 for negative positions too: -0.25 gives 0.75.
    auto fraction = x - std::floor(x);
    auto usesQuarters = size <= MaxQuarterPixelSize;
    // A fraction of 0.6 gives int(2.4) = 2, so the glyph is drawn half a pixel to the right.
    auto quarter = usesQuarters ? int(fraction * 4) : 0;
    // The quarter takes bits 0 and 1, the face the six from bit 2, the glyph those from bit 8 and
    // the size in 64ths those from bit 32. A face number above 63 would run into the glyph's bits.
    auto key = std::uint64_t(std::lround(size * 64)) << 32 | std::uint64_t(glyph.glyph) << 8 | std::uint64_t(glyph.face) << 2 |
               std::uint64_t(quarter);
    auto known = library_->atlas.Find(key);
    auto image = known ? *known : library_->atlas.Add(key, library_->faces[glyph.face].Draw(glyph.glyph, size, float(quarter) / 4));
    // Large glyphs share one image for all fractions and move by a whole pixel from 0.5 on.
    // `image` is a copy, so the shift doesn't reach the atlas.
    if (!usesQuarters) image.area.x += std::round(fraction);
    return image;
}

const Ref<Texture2D>& Fonts::Atlas() { return library_->atlas.GetTexture(); }
std::uint32_t Fonts::AtlasVersion() const { return library_->atlas.Version(); }
int Fonts::ShapingCount() const { return library_->shapingCount; }

}
