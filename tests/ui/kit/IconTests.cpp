/*
 * Finds the named icons by trying each code of a fixed range at compile time, then lays each one
 * out in the icon font. An icon passes when it gives a single glyph that differs from the font's
 * substitute and has a visible width.
 */
#include "base/EnumName.h"
#include "engine/ui/text/Fonts.h"
#include "support/SceneTest.h"
#include "ui/kit/Icon.h"

using namespace game;

namespace {

constexpr std::size_t FirstCharacter = 0xE000;
constexpr std::size_t CharacterCount = 0x1900;   // all for private use

template <std::size_t... I> std::map<std::string_view, Icon> NamedIcons(std::index_sequence<I...>) {
    std::map<std::string_view, Icon> icons;
    // A code without an enumerator yields an empty name and is left out.
    for (auto [name, icon] : {std::pair(detail::NameOfValue<Icon(FirstCharacter + I)>(), Icon(FirstCharacter + I))...})
        if (!name.empty()) icons[name] = icon;
    return icons;
}

struct IconTest : SceneTest {
    engine::Fonts fonts;
};

TEST_F(IconTest, EachHasAGlyphInTheIconFont) {
    engine::TextFormat format{.font = engine::Font::Icons, .size = 24};
    // The test relies on the icon font having no letter A, so this layout yields the glyph shown
    // for missing characters.
    auto missing = fonts.Layout("A", format).glyphs.at(0).glyph;
    auto icons = NamedIcons(std::make_index_sequence<CharacterCount>());
    // Without a lower limit an empty map would let the loop below pass unnoticed.
    EXPECT_GT(icons.size(), 50u);
    for (auto& [name, icon] : icons) {
        auto glyphs = fonts.Layout(TextOf(icon), format).glyphs;
        ASSERT_EQ(glyphs.size(), 1u) << name;
        EXPECT_NE(glyphs[0].glyph, missing) << name;
        EXPECT_GT(fonts.Find(glyphs[0], format, 0).area.width, 4) << name;
    }
    EXPECT_EQ(TextOf(Icon::None), "");
}

}
