#include "support/InterfaceTest.h"

using namespace engine;

namespace {

/// Needs an area, as a text does that wraps.
struct WrappingGraphic : Graphic {
    float area = 0;
    void OnPopulateMesh(UiMesh&) override {}
    Vector2 PreferredSize(float width) override { return {std::min(width, area), area / std::min(width, area)}; }
};

struct Stacks : InterfaceTest {
    GameObject& object = Add("Stack", {200, 100});
    Stack& stack = *object.AddComponent<Stack>();

    GameObject& AddPart(const Vector2& preferred, float grow = 0, GameObject* parent = nullptr) {
        auto& part = Add("Part", {1, 1}, {}, parent ? parent : &object);
        auto element = part.AddComponent<LayoutElement>();
        element->preferred = preferred;
        element->grow = grow;
        return part;
    }
    GameObject& AddWrapping(float area, float grow = 0) {
        auto& part = AddPart({-1, -1}, grow);
        part.AddComponent<WrappingGraphic>()->area = area;
        return part;
    }
    /// From the stack's upper left corner, to the right and down.
    Rect PlaceOf(const GameObject& part) const {
        auto& rect = *part.GetComponent<RectTransform>();
        auto area = object.GetComponent<RectTransform>()->GetRect();
        auto corner = Vector2(part.GetTransform().LocalPosition()) + rect.GetRect().Position();
        return {corner.x - area.x, area.YMax() - corner.y - rect.GetRect().height, rect.GetRect().width, rect.GetRect().height};
    }
    std::vector<Rect> Places() const {
        std::vector<Rect> places;
        for (int i = 0; i < object.GetTransform().ChildCount(); ++i)
            places.push_back(PlaceOf(object.GetTransform().GetChild(i).GetGameObject()));
        return places;
    }
};

struct StackCase {
    const char* name;
    StackAxis axis;
    float packing;
    float alignment;
    bool stretches;
    float grow;   ///< of the second part
    Rect first, second;
};

TEST_F(Stacks, PlaceTheirPartsAlongTheAxis) {
    constexpr auto Row = StackAxis::Row, Column = StackAxis::Column;
    AddPart({40, 20});
    auto& second = *AddPart({60, 30}).GetComponent<LayoutElement>();
    stack.spacing = 10;
    stack.left = 1;
    stack.right = 3;
    stack.top = 2;
    stack.bottom = 4;
    // clang-format off
    const StackCase Cases[] = {
        {"Column",         Column, 0,    0.5f, true,  0, {1, 2, 196, 20},   {1, 32, 196, 30}},
        {"PackedBelow",    Column, 1,    0.5f, true,  0, {1, 36, 196, 20},  {1, 66, 196, 30}},
        {"Growing",        Column, 1,    0.5f, true,  2, {1, 2, 196, 20},   {1, 32, 196, 64}},
        {"AlignedLeft",    Column, 0,    0,    false, 0, {1, 2, 40, 20},    {1, 32, 60, 30}},
        {"AlignedRight",   Column, 0,    1,    false, 0, {157, 2, 40, 20},  {137, 32, 60, 30}},
        {"Row",            Row,    0,    0.5f, true,  0, {1, 2, 40, 94},    {51, 2, 60, 94}},
        {"PackedInMiddle", Row,    0.5f, 0.5f, false, 0, {44, 39, 40, 20},  {94, 34, 60, 30}},
        {"GrowingRow",     Row,    0,    1,    false, 1, {1, 76, 40, 20},   {51, 66, 146, 30}},
    };
    // clang-format on
    for (auto& row : Cases) {
        SCOPED_TRACE(row.name);
        stack.axis = row.axis;
        stack.packing = row.packing;
        stack.alignment = row.alignment;
        stack.stretchesBreadth = row.stretches;
        second.grow = row.grow;
        stack.Arrange();
        EXPECT_EQ(Places(), (std::vector{row.first, row.second}));
    }
}

TEST_F(Stacks, AreArrangedBeforeTheFrameIsDrawnWhenSomethingHasChanged) {
    auto& first = AddPart({40, 20});
    auto& second = AddPart({40, 30});
    Run();
    EXPECT_EQ(PlaceOf(second).y, 20);
    first.SetActive(false);
    Run();
    EXPECT_EQ(PlaceOf(second).y, 0);
    first.SetActive(true);
    first.GetTransform().SetAsLastSibling();
    Run();
    EXPECT_EQ(PlaceOf(first).y, 30);
    second.GetComponent<LayoutElement>()->preferred.y = 50;
    Stack::MarkLayoutChanged(second);
    Run();
    EXPECT_EQ(PlaceOf(first).y, 50);
    object.GetComponent<RectTransform>()->SetSize({300, 100});
    Run();
    EXPECT_EQ(PlaceOf(first).width, 300);

    second.GetComponent<LayoutElement>()->ignored = true;
    second.GetComponent<RectTransform>()->SetAnchoredPosition({7, 0});
    Stack::MarkLayoutChanged(second);
    Run();
    EXPECT_EQ(PlaceOf(first).y, 0);
    EXPECT_EQ(second.GetComponent<RectTransform>()->AnchoredPosition().x, 7);
}

TEST_F(Stacks, TextsWrapAtTheWidthThatTheyGet) {
    stack.axis = StackAxis::Row;
    stack.stretchesBreadth = false;
    stack.alignment = 0;
    AddPart({100, 20});
    auto& text = AddWrapping(1000, 1);
    stack.Arrange();
    EXPECT_EQ(PlaceOf(text), (Rect{100, 0, 100, 10}));
}

TEST_F(Stacks, FitTheirContentThroughAllLevels) {
    stack.fitsContent = true;
    stack.top = 5;
    auto& inner = Add("Inner", {1, 1}, {}, &object);
    inner.AddComponent<Stack>()->left = 20;
    auto& leaf = AddPart({10, 30}, 0, &inner);
    auto& last = AddPart({10, 40});
    Run();
    EXPECT_EQ(object.GetComponent<RectTransform>()->GetRect().height, 5 + 30 + 40);
    leaf.GetComponent<LayoutElement>()->preferred.y = 60;
    Stack::MarkLayoutChanged(leaf);
    Run();
    EXPECT_EQ(PlaceOf(last), (Rect{0, 65, 200, 40}));
    EXPECT_EQ(inner.GetComponent<RectTransform>()->GetRect().height, 60);
    EXPECT_EQ(leaf.GetComponent<RectTransform>()->GetRect().width, 180);
}

TEST_F(Stacks, TooLittleRoomShrinksWhatGrows) {
    stack.axis = StackAxis::Row;
    AddPart({150, 20});
    auto& growing = AddPart({100, 20}, 1);
    stack.Arrange();
    EXPECT_EQ(PlaceOf(growing).width, 50);
    object.GetComponent<RectTransform>()->SetSize({0, 0});
    stack.Arrange();
    EXPECT_EQ(PlaceOf(growing).width, 0);
}

}
