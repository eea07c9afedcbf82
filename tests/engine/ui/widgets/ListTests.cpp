/*
 * Tests a list that makes only as many row objects as its view needs and binds them anew while it
 * scrolls. The fixture builds the list with its content and scrollbar and supplies both row
 * callbacks: one counts new rows, the other writes down the bound indices. A test then changes
 * count, offset or size and compares that record with the rows whose centres lie in the view.
 */
#include "engine/ui/widgets/VirtualList.h"
#include "support/InterfaceTest.h"

using namespace engine;

namespace {

/// A list 300 wide and 200 high, with rows of 40.
struct ListTest : InterfaceTest {
    GameObject& object = AddImage("List", {300, 200});
    Ref<VirtualList> list = object.AddComponent<VirtualList>();
    int created = 0;
    std::string bound;   ///< the indices, in order

    ListTest() {
        list->content = Part("Content", {0, 1}, {1, 1}, object);
        auto track = Part("Track", {0.9f, 0}, {1, 1}, object);
        list->scrollbar = Part("Scrollbar", {0, 0}, {1, 1}, track->GetGameObject());
        list->createRow = [this](Transform& content) {
            ++created;
            return &AddImage("Row", {10, 10}, {}, Color::white, &content.GetGameObject());
        };
        list->bindRow = [this](GameObject& /*row*/, int index) { bound += std::to_string(index) + ' '; };
        list->SetRowHeight(40);
    }
    Ref<RectTransform> Part(const char* name, const Vector2& anchorMin, const Vector2& anchorMax, GameObject& parent) {
        auto rect = Add(name, {}, {}, &parent).GetComponent<RectTransform>();
        rect->SetPivot({0.5f, 1});
        rect->SetAnchors(anchorMin, anchorMax);
        return rect;
    }
    // Empties the record, so the next check sees only the bindings made since.
    std::string TakeBound() { return std::exchange(bound, {}); }
    /// The visible rows as the user sees them, from the top.
    std::string Shown() const {
        std::string shown;
        auto view = object.GetComponent<RectTransform>();
        // A bound row need not be seen: at offset 50, row 6 is bound, but its centre lies 6 * 40 +
        // 20 - 50 = 210 below the top, outside the 200.
        for (int index = 0; index < list->Count(); ++index)
            if (auto row = list->FindRow(index); row && view->Contains(CenterOf(*row))) shown += std::to_string(index) + ' ';
        return shown;
    }
};

TEST_F(ListTest, UsesItsRowsAgain) {
    list->SetCount(10000);
    // Five rows fill the 200; the sixth is needed as soon as an offset cuts the first and last
    // row.
    EXPECT_EQ(TakeBound(), "0 1 2 3 4 5 ");
    list->SetOffset(50);
    EXPECT_EQ(TakeBound(), "6 ");
    EXPECT_EQ(Shown(), "1 2 3 4 5 ");
    // Offsets end at 10000 * 40 - 200 = 399800, which puts row 9995 at the top.
    list->SetOffset(1e9f);
    EXPECT_EQ(list->Offset(), 9995 * 40);
    EXPECT_EQ(Shown(), "9995 9996 9997 9998 9999 ");
    EXPECT_EQ(created, 6);
    TakeBound();

    list->SetCount(3);
    EXPECT_EQ(TakeBound(), "0 1 2 ");
    EXPECT_EQ(Shown(), "0 1 2 ");
    list->RefreshRows();
    EXPECT_EQ(TakeBound(), "0 1 2 ");
    EXPECT_EQ(list->FindRow(3), nullptr);
    RunFor(0.5f);
    EXPECT_EQ(TakeBound(), "") << "nothing changes";
}

TEST_F(ListTest, ScrollsByWheelDraggingAndScrollbar) {
    list->SetCount(100);   // 4000 high, of which 200 are visible
    MoveTo(object);
    Scroll(-1);
    EXPECT_GT(list->Offset(), 0);
    EXPECT_LT(list->Offset(), list->wheelStep);
    RunFor(0.5f);
    EXPECT_EQ(list->Offset(), list->wheelStep);
    EXPECT_FLOAT_EQ(list->NormalizedPosition().y, 1 - list->wheelStep / 3800);

    Press();
    MoveTo(input.Pointer() + Vector2(0, 60));
    Release();
    EXPECT_EQ(list->Offset(), list->wheelStep + 60);
    Scroll(5);
    RunFor(0.5f);
    EXPECT_EQ(list->Offset(), 0);

    MoveTo(CenterOf(list->scrollbar->GetGameObject()));
    Press();
    MoveTo(input.Pointer() - Vector2(0, 50));
    Release();
    // 50 of the track's 200 stand for a quarter of the content's 4000.
    EXPECT_FLOAT_EQ(list->Offset(), 1000) << "a quarter of the way";
}

TEST_F(ListTest, ScrollsJustSoFarThatARowIsVisible) {
    list->SetCount(100);
    // Each case starts from the offset that the one before has left, so their order matters: row 5
    // ends at 240 and needs 40, after which row 4 is already in view.
    const std::pair<int, float> cases[] = {{3, 0}, {5, 40}, {4, 40}, {0, 0}, {99, 3800}, {95, 3800}, {94, 3760}};
    for (auto [index, offset] : cases) {
        list->ScrollTo(index);
        EXPECT_EQ(list->Offset(), offset) << index;
    }
    list->SetNormalizedPosition({0, 0.5f});
    EXPECT_EQ(list->Offset(), 1900);
    list->SetNormalizedPosition({0, NAN});
    EXPECT_EQ(list->Offset(), 1900);
}

TEST_F(ListTest, ShowsNoRowsWithoutRoomAndMoreWhenItGrows) {
    auto rect = object.GetComponent<RectTransform>();
    rect->SetSizeDelta({300, 0});
    list->SetCount(50);
    list->ScrollTo(20);
    EXPECT_EQ(created, 0);
    rect->SetSizeDelta({300, 100});
    Run(2);
    // Row 22 just counts: its centre is at 22 * 40 + 20 - 800 = 100, on the lower edge.
    EXPECT_EQ(Shown(), "20 21 22 ");
    for (auto height : {0.0f, -40.0f, NAN}) {
        list->SetRowHeight(height);
        EXPECT_EQ(Shown(), "") << height;
    }
    list->SetRowHeight(50);
    list->SetCount(-1);
    EXPECT_EQ(list->Count(), 0);
}

TEST_F(ListTest, ARowThatFailsLeavesTheOthers) {
    expectedError = "no such record";
    list->bindRow = [this](GameObject& /*row*/, int index) {
        if (index == 1) throw game::Error("no such record");
        bound += std::to_string(index) + ' ';
    };
    list->SetCount(3);
    EXPECT_EQ(TakeBound(), "0 2 ");
}

}
