#include "engine/ui/text/TextGraphic.h"
#include "support/InterfaceTest.h"

using namespace engine;

namespace {

/// Texts in a place of 120 by 80 pixels in the middle of a small screen.
struct TextGraphicTest : InterfaceTest {
    static constexpr RectInt Place{40, 20, 120, 80};

    TextGraphicTest() : InterfaceTest(200, 120) { AddImage("Ground", {1e5f, 1e5f}, {}, Color::black); }

    /// `look.fontSize` is in pixels here.
    Ref<TextGraphic> AddText(std::string text, TextGraphic::Look look, const Vector2& position = {}) {
        look.fontSize /= canvas->Scale();
        auto graphic = Add("Text", Vector2(Place.width, Place.height) / canvas->Scale(), position).AddComponent<TextGraphic>();
        graphic->SetLook(look);
        graphic->SetText(std::move(text));
        return graphic;
    }
    /// Draws a frame and returns the smallest area with all bright pixels.
    RectInt DrawnArea() {
        auto picture = DrawFrame();
        int left = picture.Width(), right = 0, bottom = picture.Height(), top = 0;
        for (int y = 0; y < picture.Height(); ++y)
            for (int x = 0; x < picture.Width(); ++x) {
                if (picture.At(x, y).r < 0.2f) continue;
                left = std::min(left, x);
                right = std::max(right, x + 1);
                bottom = std::min(bottom, y);
                top = std::max(top, y + 1);
            }
        return {left, bottom, right - left, top - bottom};
    }
};

TEST_F(TextGraphicTest, StandsWhereItIsAligned) {
    for (int anchor = 0; anchor < 9; ++anchor) {
        auto text = AddText("H", {.fontSize = 20, .alignment = TextAnchor(anchor)});
        auto area = DrawnArea();
        auto freeLeft = area.x - Place.x;
        auto freeRight = Place.width - freeLeft - area.width;
        auto freeBottom = area.y - Place.y;
        auto freeTop = Place.height - freeBottom - area.height;
        constexpr int Margin = 8;   // beside and above a letter, within its line
        EXPECT_EQ(freeLeft < Margin, anchor % 3 == 0) << anchor;
        EXPECT_EQ(freeRight < Margin, anchor % 3 == 2) << anchor;
        EXPECT_EQ(freeTop < Margin, anchor / 3 == 0) << anchor;
        EXPECT_EQ(freeBottom < Margin, anchor / 3 == 2) << anchor;
        if (anchor % 3 == 1) EXPECT_NEAR(freeLeft, freeRight, 1);
        if (anchor / 3 == 1) EXPECT_NEAR(freeTop, freeBottom, 2);
        text->GetGameObject().SetActive(false);
    }
}

TEST_F(TextGraphicTest, KeepsToItsPlaceUnlessItMayOverflow) {
    struct Case {
        HorizontalOverflow horizontal;
        VerticalOverflow vertical;
        bool leavesSides;
        bool leavesBottom;
        int lines;
    };
    const Case cases[] = {
        {HorizontalOverflow::Ellipsis, VerticalOverflow::Overflow, false, false, 1},
        {HorizontalOverflow::Overflow, VerticalOverflow::Truncate, true, false, 1},
        {HorizontalOverflow::Wrap, VerticalOverflow::Overflow, false, true, 5},
        {HorizontalOverflow::Wrap, VerticalOverflow::Truncate, false, false, 5},
    };
    for (auto& [horizontal, vertical, leavesSides, leavesBottom, lines] : cases) {
        auto text =
            AddText("Hornwort and water lettuce take up much nitrate",
                    {.fontSize = 20, .alignment = TextAnchor::UpperLeft, .horizontalOverflow = horizontal, .verticalOverflow = vertical});
        auto area = DrawnArea();
        EXPECT_EQ(area.x + area.width > Place.x + Place.width, leavesSides) << lines;
        EXPECT_EQ(area.y < Place.y, leavesBottom) << lines;
        EXPECT_EQ(text->PreferredSize(Place.width / canvas->Scale()).y, 27 * float(lines) / canvas->Scale());
        text->GetGameObject().SetActive(false);
    }
}

TEST_F(TextGraphicTest, EffectsDrawCopiesBehindIt) {
    auto text = AddText("I", {.fontSize = 40, .alignment = TextAnchor::MiddleCenter});
    auto plain = DrawnArea();
    auto expectArea = [&](int left, int right, int bottom, int top) {
        auto area = DrawnArea();
        EXPECT_EQ(area, (RectInt{plain.x - left, plain.y - bottom, plain.width + left + right, plain.height + bottom + top}));
    };
    auto shadow = text->GetGameObject().AddComponent<TextShadow>();
    shadow->effectColor = Color::white;
    shadow->effectDistance = Vector2(6, -4) / canvas->Scale();
    expectArea(0, 6, 4, 0);
    auto outline = text->GetGameObject().AddComponent<TextOutline>();
    outline->effectColor = Color::white;
    outline->effectDistance = Vector2(2, 3) / canvas->Scale();
    expectArea(2, 6, 4, 3);
    shadow->SetEnabled(false);
    expectArea(2, 2, 3, 3);
    text->SetColor(Color::clear);
    EXPECT_TRUE(DrawnArea().IsEmpty());
}

TEST_F(TextGraphicTest, IsShapedAgainOnlyWhenItNeedsOtherGlyphs) {
    auto text = AddText("Neon tetra", {.fontSize = 20});
    DrawFrame();
    auto& fonts = interface.GetFonts();
    auto count = fonts.ShapingCount();
    text->SetText("Neon tetra");
    text->SetColor(Red);
    auto look = text->GetLook();
    look.alignment = TextAnchor::LowerRight;
    text->SetLook(look);
    DrawFrame();
    EXPECT_EQ(fonts.ShapingCount(), count);
    text->SetText("Guppy");
    DrawFrame();
    EXPECT_EQ(fonts.ShapingCount(), count + 1);
}

TEST_F(TextGraphicTest, AFullAtlasSpoilsNoOtherText) {
    AddText("Still here", {.fontSize = 20});
    auto before = DrawFrame();
    for (int i = 0; i < 7; ++i)
        AddText("ABCDEFGHIJKLMNOP", {.fontSize = 150 + float(i), .horizontalOverflow = HorizontalOverflow::Overflow}, {2e5f, 0});
    DrawFrame();
    auto after = DrawFrame();
    EXPECT_GT(interface.GetFonts().AtlasVersion(), 1u);
    for (int y = 0; y < after.Height(); ++y)
        for (int x = 0; x < after.Width(); ++x) ASSERT_EQ(after.At(x, y), before.At(x, y)) << x << ", " << y;
}

}
