#include "engine/ui/layout/AspectRatioFitter.h"
#include "support/InterfaceTest.h"
#include <limits>

using namespace engine;

namespace engine {
void PrintTo(const Rect& rect, std::ostream* out) {
    *out << "(" << rect.x << ", " << rect.y << ", " << rect.width << ", " << rect.height << ")";
}
}

namespace {

/// Where the rectangle lies in its parent's, from the lower left.
Rect PlaceInParent(const RectTransform& rect) {
    auto& parent = *rect.GetTransform().Parent()->GetGameObject().GetComponent<RectTransform>();
    auto corner = Vector2(rect.GetTransform().LocalPosition()) + rect.GetRect().Position() - parent.GetRect().Position();
    return {corner.x, corner.y, rect.GetRect().width, rect.GetRect().height};
}

struct AnchorCase {
    const char* name;
    Vector2 anchorMin, anchorMax;
    Vector2 pivot;
    Vector2 sizeDelta;
    Vector2 anchoredPosition;
    Rect place;        ///< in a parent of 200 by 100
    Rect widerPlace;   ///< in one of 300 by 160
};

// clang-format off
const AnchorCase AnchorCases[] = {
    {"Middle",       {0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {40, 20},   {0, 0},    {80, 40, 40, 20},   {130, 70, 40, 20}},
    {"LowerLeft",    {0, 0},       {0, 0},       {0, 0},       {40, 20},   {5, 7},    {5, 7, 40, 20},     {5, 7, 40, 20}},
    {"UpperRight",   {1, 1},       {1, 1},       {1, 1},       {40, 20},   {-5, -7},  {155, 73, 40, 20},  {255, 133, 40, 20}},
    {"RightEdge",    {1, 0},       {1, 1},       {1, 0.5f},    {60, -20},  {0, 0},    {140, 10, 60, 80},  {240, 10, 60, 140}},
    {"Filling",      {0, 0},       {1, 1},       {0.5f, 0.5f}, {-20, -10}, {2, 3},    {12, 8, 180, 90},   {12, 8, 280, 150}},
    {"LowerHalf",    {0, 0},       {1, 0.5f},    {0, 0},       {0, 0},     {0, 0},    {0, 0, 200, 50},    {0, 0, 300, 80}},
    {"PivotOutside", {0.5f, 0},    {0.5f, 0},    {0.5f, -1},   {40, 20},   {0, 0},    {80, 20, 40, 20},   {130, 20, 40, 20}},
    {"WithoutSize",  {0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {0, 0},     {0, 0},    {100, 50, 0, 0},    {150, 80, 0, 0}},
};
// clang-format on

struct Rectangles : InterfaceTest {
    GameObject& parent = Add("Parent", {200, 100}, {30, 40});
    RectTransform& parentRect = *parent.GetComponent<RectTransform>();
    RectTransform& rect = *Add("Child", {40, 20}, {}, &parent).GetComponent<RectTransform>();
};

TEST_F(Rectangles, FollowTheirParentBetweenTheAnchors) {
    for (auto isActive : {true, false}) {
        parent.SetActive(isActive);
        for (auto& row : AnchorCases) {
            SCOPED_TRACE(row.name);
            parentRect.SetSize({200, 100});
            rect.SetAnchors(row.anchorMin, row.anchorMax);
            rect.SetPivot(row.pivot);
            rect.SetSizeDelta(row.sizeDelta);
            rect.SetAnchoredPosition(row.anchoredPosition);
            EXPECT_EQ(PlaceInParent(rect), row.place);
            parentRect.SetSize({300, 160});
            EXPECT_EQ(PlaceInParent(rect), row.widerPlace);
            EXPECT_EQ(rect.AnchoredPosition(), row.anchoredPosition);
        }
    }
}

TEST_F(Rectangles, StretchAndSetSizeKeepTheAnchorsMeaning) {
    rect.SetPivot({0.25f, 1});
    rect.Stretch(10, 20, 30, 40);
    EXPECT_EQ(PlaceInParent(rect), (Rect{10, 20, 160, 40}));
    rect.SetSize({100, 50});
    parentRect.SetSize({210, 100});
    EXPECT_EQ(rect.GetRect().Size(), Vector2(110, 50));
}

TEST_F(Rectangles, ASlideMovesTheAnchoredPosition) {
    rect.SetAnchors({1, 1}, {1, 1});
    auto start = rect.AnchoredPosition();
    rect.GetTransform().SetLocalPosition(rect.GetTransform().LocalPosition() + Vector3(5, -6));
    EXPECT_EQ(rect.AnchoredPosition(), start + Vector2(5, -6));
    parentRect.SetSize({220, 100});   // anchored to the right edge, it moves by half of that from the middle
    EXPECT_EQ(PlaceInParent(rect).XMax(), 220 + 5 + 20);
}

TEST_F(Rectangles, ANewParentKeepsThePlaceOnTheScreenOrTheAnchoredPosition) {
    rect.SetAnchors({1, 1}, {1, 1});
    auto place = rect.GetWorldCorners()[0];
    rect.GetTransform().SetParent(&canvasObject->GetTransform());
    EXPECT_EQ(rect.GetWorldCorners()[0], place);
    parentRect.SetSize({10, 10});
    EXPECT_EQ(rect.GetWorldCorners()[0], place);

    rect.SetAnchoredPosition({-20, -10});
    rect.GetTransform().SetParent(&parent.GetTransform(), false);
    EXPECT_EQ(rect.AnchoredPosition(), Vector2(-20, -10));
    EXPECT_EQ(PlaceInParent(rect).XMax(), 10);
}

TEST_F(Rectangles, ValuesThatAreNoNumbersChangeNothing) {
    expectedError = "A rectangle";
    auto place = PlaceInParent(rect);
    constexpr auto NaN = std::numeric_limits<float>::quiet_NaN(), Endless = std::numeric_limits<float>::infinity();
    rect.SetSizeDelta({NaN, 1});
    rect.SetAnchoredPosition({0, Endless});
    rect.SetPivot({NaN, NaN});
    rect.SetAnchors({0, 0}, {Endless, 1});
    rect.Stretch(NaN);
    EXPECT_EQ(PlaceInParent(rect), place);
}

TEST_F(Rectangles, ARatioIsFittedIntoTheParent) {
    auto fitter = rect.GetGameObject().AddComponent<AspectRatioFitter>();
    fitter->SetRatio(4);
    EXPECT_EQ(rect.GetRect().Size(), Vector2(200, 50));
    for (auto ratio : {0.0f, -1.0f, std::numeric_limits<float>::quiet_NaN()}) fitter->SetRatio(ratio);
    parentRect.SetSize({200, 25});
    Run();
    EXPECT_EQ(rect.GetRect().Size(), Vector2(100, 25));
}

struct ScreenCase {
    int width, height;
    float scale;
};

TEST_F(Rectangles, TheCanvasFitsTheScreen) {
    for (auto& row :
         {ScreenCase{1920, 1080, 1}, {3840, 2160, 2}, {1280, 720, 0.8f}, {1600, 2400, 1}, {320, 240, 0.2f}, {1, 1, 1 / 1600.0f}}) {
        SCOPED_TRACE(row.width);
        graphics.ResizeScreen(row.width, row.height);
        Run();
        EXPECT_FLOAT_EQ(canvas->Scale(), row.scale);
        auto corners = canvasObject->GetComponent<RectTransform>()->GetWorldCorners();
        EXPECT_NEAR(Vector3::Distance(corners[0], {}), 0, 1e-3f);
        EXPECT_NEAR(Vector3::Distance(corners[2], {float(row.width), float(row.height)}), 0, 1e-3f);
        EXPECT_NEAR(Vector2::Distance(rect.ToLocal(CenterOf(rect.GetGameObject())), rect.GetRect().Center()), 0, 1e-2f);
    }
}

}
