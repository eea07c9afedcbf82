/*
 * Checks how texts get their look: from style sources found by key, from the language, and from
 * their own settings. The fixture registers a StyleService, and AddText builds either a source or
 * a styled text around a TextGraphic. Sources offer a style under a text key and a font key, and
 * styled texts with the same keys take it, whichever of the two was enabled first.
 */
#include "support/ScreenTest.h"
#include "ui/kit/PaletteStyles.h"
#include "ui/kit/TextStyles.h"

using namespace engine;

namespace game {
namespace {

struct TextStyleTest : ScreenTest {
    TextStyleTest() { services.Register<StyleService>(styles); }

    // The object stays inactive until the context, the keys and the source's text are set, so that
    // the part doesn't start with half of them. White gives size 10 and other colours 30, which
    // lets a test tell from the size as well whether a look was taken over.
    template <class T> Ref<T> AddText(int style, int font, const Color& color = Color::white) {
        auto& object = Add("Text", {100, 20});
        object.SetActive(false);
        auto text = object.AddComponent<TextGraphic>();
        text->SetColor(color);
        auto look = text->GetLook();
        look.fontSize = color == Color::white ? 10 : 30;
        text->SetLook(look);
        auto part = object.AddComponent<T>();
        part->SetContext(services);
        part->textStyleKey = TextStyleKey(style);
        part->fontStyleKey = FontStyleKey(font);
        if constexpr (std::same_as<T, TextStyleSource>) part->text = text;
        object.SetActive(true);
        return part;
    }
    static Color ColorOf(const Component& part) { return part.GetGameObject().GetComponent<TextGraphic>()->GetColor(); }
    static float SizeOf(const Component& part) { return part.GetGameObject().GetComponent<TextGraphic>()->GetLook().fontSize; }

    Ref<StyleService> styles = New<StyleService>();
};

TEST_F(TextStyleTest, TextsTakeTheirStyleWhicheverComesFirst) {
    // This one is enabled before there is a source for its keys and must be served later.
    auto early = AddText<StyledText>(5, 7);
    auto first = AddText<TextStyleSource>(5, 0, Red);
    auto second = AddText<TextStyleSource>(5, 7, Green);   // its look is taken, its font isn't
    // Both of its keys are taken by now, the look by the first source and the font by the second.
    auto third = AddText<TextStyleSource>(5, 7, Blue);
    EXPECT_TRUE(third->GetGameObject().IsDestroyed()) << "nothing of it is left to give";
    auto late = AddText<StyledText>(5, 7);
    for (auto& text : {early, late}) {
        EXPECT_EQ(ColorOf(*text), Red);
        EXPECT_EQ(SizeOf(*text), 30);
    }

    // The source offers its new colour when it is enabled again. The active text follows at once,
    // while the inactive one keeps red until it is enabled itself.
    late->GetGameObject().SetActive(false);
    first->GetGameObject().SetActive(false);
    first->text->SetColor(Blue);
    first->GetGameObject().SetActive(true);
    EXPECT_EQ(ColorOf(*early), Blue);
    EXPECT_EQ(ColorOf(*late), Red);
    late->GetGameObject().SetActive(true);
    EXPECT_EQ(ColorOf(*late), Blue) << "a screen that opens again looks right";
}

TEST_F(TextStyleTest, SignsAndTypedTextsStayInAnotherLanguage) {
    auto panel = DialogPanel(AddScreen(), {.width = 400});
    panel.Add<ContextBehaviour>()->SetContext(services);
    auto sign = panel.Symbol(Icon::Alert);
    auto field = panel.Field();
    Click(field->GetGameObject());
    Type("Rex");
    // The change comes after both texts exist, so it would overwrite them if they were treated as
    // translated texts.
    services.Resolve<ILanguageSettings>().SetLanguage(1);
    EXPECT_EQ(sign->GetText(), TextOf(Icon::Alert));
    EXPECT_EQ(field->textComponent->GetText(), "Rex");
}

TEST_F(TextStyleTest, ATextTakesTheShapesOfItsLanguage) {
    constexpr Language Japanese = 7;
    auto panel = DialogPanel(AddScreen(), {.width = 400});
    panel.Add<ContextBehaviour>()->SetContext(services);
    // Chinese and Japanese share the codes of these characters but draw them differently, so the
    // text stays the same and just the face of its first glyph can tell the languages apart.
    auto label = panel.Label(TextLook::Body, "写真");
    auto faceOf = [](TextLabel& text) { return text.NaturalLayout().glyphs.at(0).face; };
    const auto before = faceOf(*label);
    services.Resolve<ILanguageSettings>().SetLanguage(Japanese);
    EXPECT_NE(faceOf(*label), before);
    EXPECT_EQ(faceOf(*panel.Label(TextLook::Body, "写真")), faceOf(*label)) << "made afterwards";
    services.Resolve<ILanguageSettings>().SetLanguage(DefaultLanguage);
    EXPECT_EQ(faceOf(*label), before);
}

TEST_F(TextStyleTest, ATextKeepsWhatIsItsOwn) {
    auto source = AddText<TextStyleSource>(1, 0, Red);
    source->shadow = source->GetGameObject().AddComponent<TextShadow>();
    source->shadow->effectDistance = {3, -3};
    auto text = AddText<StyledText>(0, 0);
    // The key changes when the text is already enabled, and the source got its shadow after it was
    // enabled too, so the style is applied by hand. The colour is kept, but the shadow is still
    // taken over, onto a text that had none.
    text->textStyleKey = TextStyleKey(1);
    text->keeps.color = true;
    text->ApplyTextStyle(*source);
    EXPECT_EQ(ColorOf(*text), Color::white);
    EXPECT_EQ(text->GetGameObject().GetComponent<TextShadow>()->effectDistance, Vector2(3, -3));
}

TEST(PaletteTest, TheUsualMultiplierChangesNothing) {
    // Tinting with white leaves a graphic as it is, so the palette's normal colour and the usual
    // multiplier have to cancel out. Changing one of them calls for changing the other.
    EXPECT_EQ(GetPaletteColor(ColorKey::Normal) * SelectableColorStyle().colorMultiplier, Color::white);
    EXPECT_EQ(GetPaletteColor(ColorKey(999)), Color::white);
}

}
}
