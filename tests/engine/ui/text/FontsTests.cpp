#include "engine/ui/text/Fonts.h"
#include "engine/ui/text/TextBreaks.h"
#include "support/SceneTest.h"
#include <fstream>
#include <gmock/gmock.h>
#include <set>

using namespace engine;

namespace {

struct FontsTest : game::SceneTest {
    float WidthOf(std::string_view text) { return fonts.Layout(text, format).width; }

    /// Returns what the lines show, one after a `|`. Ellipses belong to the byte behind their line.
    static std::string Shown(std::string_view text, const TextLayout& layout) {
        std::string shown;
        for (std::size_t line = 0; line < layout.lines.size(); ++line) {
            if (line > 0) shown += '|';
            for (auto& glyph : layout.glyphs) {
                if (glyph.line != int(line)) continue;
                if (glyph.byte == layout.lines[line].endByte) shown += "…";
                else shown += text.substr(std::size_t(glyph.byte), std::size_t(TextBreaks::NextCharacter(text, glyph.byte) - glyph.byte));
            }
        }
        return shown;
    }

    Fonts fonts;
    TextFormat format{.size = 20};
};

TEST_F(FontsTest, BreaksLinesAndCutsWhatIsTooWide) {
    struct Case {
        std::string_view text;
        std::string_view room;   // as wide as this text
        std::string_view wrapped;
        std::string_view cut;
    };
    const Case cases[] = {
        {"", "wide", "", ""},
        {"one\n\ntwo", "wide one", "one||two", "one||two"},
        {"Feed the fish", "Feed the fish", "Feed the fish", "Feed the fish"},
        {"Feed the fish twice", "Feed the fish", "Feed the fish |twice", "Feed the fi…"},
        {"Feed the fish twice", "Feed the …", "Feed the |fish twice", "Feed the…"},
        {"Feed   the fish", "Feed  ", "Feed   |the |fish", "Fee…"},
        {"A salt-water tank", "A salt- ", "A salt-|water |tank", "A sal…"},
        {"Nitrate 43 mg/L", "Nitrate 43 mg/", "Nitrate 43 |mg/L", "Nitrate 43 m…"},
        {"Games/pictures", "Games/pict", "Games/|pictures", "Games/pi…"},
        {"Wasserwechsel heute", "Wasserwe", "Wasserwe|chsel |heute", "Wasser…"},   // a word that no line can hold
        {"水族館の魚", "水族館", "水族館|の魚", "水族…"},
        {"水族館、魚", "水族館", "水族|館、魚", "水族…"},   // no line begins with a comma, a bracket's end or a small kana
        {"「水族」館", "「水族", "「水|族」館", "「水…"},
        {"水族「館」", "水族「", "水族|「館」", "水族…"},
        {"水槽チェック", "水槽チ", "水槽|チェッ|ク", "水槽…"},
        {"Fish", ".", "F|i|s|h", ""},   // not even the ellipsis fits
    };
    for (auto [text, room, wrapped, cut] : cases) {
        auto limited = format;
        limited.maxWidth = WidthOf(room);
        EXPECT_EQ(Shown(text, fonts.Layout(text, limited)), cut);
        limited.wraps = true;
        EXPECT_EQ(Shown(text, fonts.Layout(text, limited)), wrapped);
    }
    auto limited = format;
    limited.maxWidth = WidthOf("Wasserwe");
    limited.wraps = true;
    limited.maxLines = 2;
    EXPECT_EQ(Shown("Wasserwechsel heute", fonts.Layout("Wasserwechsel heute", limited)), "Wasserwe|chsel he…");
    EXPECT_EQ(Shown("Wasserwechsel", fonts.Layout("Wasserwechsel", limited)), "Wasserwe|chsel");
}

TEST_F(FontsTest, ACaretStandsBetweenAnyTwoCharacters) {
    for (std::string_view text :
         {"Tetra", "Größe: 12 °C", "e\u0301 \u0439", "שלום fish", "fish السمك", "水 \U0001F41F", "a\x80\xFF\xC3", "a\tb\x01"}) {
        auto layout = fonts.Layout(text, format);
        auto last = -1.0f;
        for (int byte = 0; byte < int(text.size()); byte = TextBreaks::NextCharacter(text, byte)) {
            auto caret = layout.CaretAt(byte);
            EXPECT_GT(caret, last) << text << " at " << byte;
            EXPECT_EQ(layout.ByteAt(caret + 0.1f), byte) << text;
            last = caret;
        }
        EXPECT_EQ(layout.CaretAt(int(text.size())), layout.width) << text;
        EXPECT_EQ(layout.ByteAt(1e6f), int(text.size())) << text;
        EXPECT_EQ(layout.ByteAt(-5), 0) << text;
    }
}

TEST_F(FontsTest, UnknownCharactersAreVisible) {
    auto glyphOf = [&](std::string_view text) { return fonts.Layout(text, format).glyphs.at(0); };
    for (auto text : {"\x80", "ש"}) EXPECT_EQ(glyphOf(text).glyph, glyphOf("□").glyph) << text;
    EXPECT_GT(fonts.Find(glyphOf("□"), format, 0).area.width, 5);
    EXPECT_EQ(fonts.Find(glyphOf("\t"), format, 0).area.width, 0);
}

TEST_F(FontsTest, ALineTakesFromTheFallbackWhatItsFontLacks) {
    for (auto look : {TextFormat{.size = 20}, {.style = FontStyle::SemiBold, .size = 20}, {.font = Font::Display, .size = 20}}) {
        auto layout = fonts.Layout("Neon 水テ", look);
        std::vector<bool> isOwn;
        for (auto& glyph : layout.glyphs) isOwn.push_back(glyph.face == layout.glyphs[0].face);
        EXPECT_EQ(isOwn, (std::vector{true, true, true, true, true, false, false}));
        EXPECT_NEAR(layout.width, fonts.Layout("Neon ", look).width + 40, 0.5f);
        EXPECT_GT(fonts.Find(layout.glyphs[5], look, 0).area.width, 15);
        EXPECT_NE(fonts.Find(layout.glyphs[5], look, 0).uv, fonts.Find(layout.glyphs[6], look, 0).uv);
    }
}

TEST_F(FontsTest, JapaneseTextsHaveJapaneseShapes) {
    auto faceOf = [&](std::string_view character, HanShapes shapes) {
        format.hanShapes = shapes;
        return fonts.Layout(character, format).glyphs.at(0).face;
    };
    for (auto style : {FontStyle::Regular, FontStyle::Medium, FontStyle::SemiBold}) {
        format.style = style;
        const auto chinese = faceOf("骨", HanShapes::Chinese), japanese = faceOf("骨", HanShapes::Japanese);
        EXPECT_NE(japanese, chinese);
        EXPECT_EQ(faceOf("の", HanShapes::Japanese), japanese);
        EXPECT_EQ(faceOf("简", HanShapes::Japanese), chinese) << "written in China alone";
        EXPECT_EQ(faceOf("Ж", HanShapes::Japanese), faceOf("a", HanShapes::Chinese));
    }
}

TEST_F(FontsTest, HaveEveryCharacterOfTheTexts) {
    auto missing = fonts.Layout("□", format).glyphs.at(0);
    for (auto& file : std::filesystem::directory_iterator("assets/texts")) {
        std::ostringstream text;
        text << std::ifstream(file.path()).rdbuf();
        auto content = text.str();
        std::set<std::string> lacking;
        for (auto& glyph : fonts.Layout(content, format).glyphs) {
            if (glyph.face != missing.face || glyph.glyph != missing.glyph) continue;
            auto end = TextBreaks::NextCharacter(std::string_view(content).substr(std::size_t(glyph.byte), 16), 0);
            lacking.insert(content.substr(std::size_t(glyph.byte), std::size_t(end)));
        }
        EXPECT_THAT(lacking, testing::IsEmpty()) << file.path();
    }
}

TEST_F(FontsTest, UnusableSizesShowNothingAndHugeOnesEndSomewhere) {
    for (auto size : {0.0f, -1.0f, NAN}) {
        auto layout = fonts.Layout("Fish", {.size = size, .maxWidth = 10, .wraps = true});
        EXPECT_EQ(layout.Height(), 0);
        EXPECT_EQ(layout.CaretAt(2), 0);
        EXPECT_EQ(layout.ByteAt(2), 0);
        EXPECT_EQ(fonts.Find({.glyph = 5}, {.size = size}, 0).area, Rect());
    }
    TextFormat huge{.size = INFINITY};
    EXPECT_LT(fonts.Find(fonts.Layout("W", huge).glyphs.at(0), huge, 0).area.width, 1000);
}

TEST_F(FontsTest, LaysOutVeryLongTexts) {
    std::string words, word(100'000, 'x');
    while (words.size() < 100'000) words += "fish and ";
    for (auto& text : {words, word, std::string(100'000, '\n'), std::string(100'000, '\x80')}) {
        format.maxWidth = 200;
        format.wraps = true;
        EXPECT_GT(fonts.Layout(text, format).lines.size(), 1000u);
        format.wraps = false;
        EXPECT_LE(fonts.Layout(text, format).width, 200.5f);
        format.maxWidth = 0;
        EXPECT_EQ(fonts.Layout(text, format).glyphs.size(), text[0] == '\n' ? 0 : text.size());
    }
}

TEST_F(FontsTest, AFullAtlasIsEmptiedAndGrowsWhenTheTextsDontFit) {
    auto draw = [&](float size) {
        TextFormat large{.size = size};
        for (auto& glyph : fonts.Layout("ABCDEFGHIJKLMNOPQRSTUVWXYZ", large).glyphs) {
            auto image = fonts.Find(glyph, large, 0);
            auto& atlas = *fonts.Atlas();
            auto center = image.uv.Center();
            auto x = int(image.uv.x * float(atlas.Width())), y = int(center.y * float(atlas.Height()));
            auto covered = 0;
            for (int i = 0; i < int(image.area.width); ++i) covered += atlas.GetPixel(x + i, y).a > 0;
            EXPECT_GT(covered, 0) << "a letter of size " << size;
        }
    };
    for (float size = 100; fonts.AtlasVersion() == 0; size += 1) draw(size);
    EXPECT_EQ(fonts.Atlas()->Width(), 1024);
    for (int i = 0; i < 2; ++i)
        for (auto size : {200.0f, 210.0f, 220.0f}) draw(size);
    auto version = fonts.AtlasVersion();
    for (auto size : {200.0f, 210.0f, 220.0f}) draw(size);
    EXPECT_EQ(fonts.AtlasVersion(), version);
    EXPECT_GT(fonts.Atlas()->Width(), 1024);
}

}
