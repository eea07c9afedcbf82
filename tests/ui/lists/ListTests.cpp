/*
 * Drives lists of numbered entries through sorting, filtering, scrolling, choosing and reopening,
 * and compares what they hold and show with results worked out separately. Items given to SetItems
 * pass the followed filter groups and the sort function before they reach the list view, which
 * shows them in a small number of cells. The fixture builds such a list and reads the visible
 * cells back. Places, sort columns and the shared cell styles have tests of their own, the first
 * two without a screen.
 */
#include "support/NumberedEntry.h"
#include "support/ScreenTest.h"
#include "ui/lists/SortedList.h"
#include <random>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace game {
namespace {

using Entry = NumberedEntry;
using Entries = std::vector<Ref<Entry>>;

Entries Range(int count) {
    Entries entries;
    for (int i = 0; i < count; ++i) entries.push_back(New<Entry>(i));
    return entries;
}

struct ListTest : ScreenTest {
    ListTest() { canvasObject->AddComponent<ContextBehaviour>()->SetContext(services); }

    // By default twelve rows of 50 fill the height of 600. Frames run before the list is returned,
    // so that tests start with a list that has been laid out.
    Ref<SortedList<Ref<Entry>>> AddList(int cellsPerRow = 1, float rowHeight = 50) {
        auto panel = GlassPanel(AddScreen(), {.width = 400, .height = 600});
        auto list = SortedList<Ref<Entry>>::AddTo(
            panel, {.rowHeight = rowHeight, .cellsPerRow = cellsPerRow}, [](const Box& box) { return ListCell::AddTo(box); },
            [](ListCell& cell, const Ref<Entry>& entry) { cell.title->SetText(std::to_string(entry->number)); });
        list->sort = [](Entries& entries, SortCode code) {
            auto isLess = [&](auto& a, auto& b) {
                // Codes other than NameDescending sort upwards, whatever their column, so
                // descending order by given name also gives rising numbers here.
                return code == SortCode::NameDescending ? a->number > b->number : a->number < b->number;
            };
            // The default code keeps the order in which the items were given.
            if (code != SortCode::Default) std::stable_sort(entries.begin(), entries.end(), isLess);
        };
        Run(3);
        return list;
    }

    /// The numbers in the visible cells, from the top.
    static std::vector<int> Shown(const ListView& list) {
        // The order of the cell objects needn't be that of the rows, so the map sorts them by
        // index. The numbers come from the titles, which proves what is really displayed and not
        // just what the list holds.
        std::map<int, int> shown;
        for (auto& cell : list.GetGameObject().GetComponentsInChildren<ListCell>())
            shown[cell->GetIndex()] = std::stoi(cell->title->GetText());
        std::vector<int> numbers;
        for (auto& [index, number] : shown) numbers.push_back(number);
        return numbers;
    }
    // The cut drops a partly hidden row's fraction: offset 120 with rows of 50 gives row 2. The
    // result is also an item's index as long as a row has one cell.
    static int FirstVisibleRow(const ListView& list) { return int(list.rows->Offset() / list.rows->RowHeight()); }

    // The fixed seed makes the engine give the same numbers in each run, so a failing step can be
    // repeated. Only std::shuffle may order entries differently with another standard library.
    std::mt19937 random{1};
    // The count must be above zero, since it is the divisor.
    int Random(int count) { return int(random() % unsigned(count)); }
};

TEST_F(ListTest, ShowsTheRightItemsInFewCellsAfterAnything) {
    auto sorted = AddList();
    auto& list = *sorted->list;
    // Odd numbers count as tetras and even ones as barbs, and both kinds are chosen at the start.
    auto kinds = New<KindSet>(KindGroup::Fish, std::vector{ItemKind::Tetra, ItemKind::Barb}, std::vector{ItemKind::Tetra, ItemKind::Barb});
    sorted->Follow({.id = 1, .groups = {kinds}});
    auto entries = Range(200);
    sorted->SetItems(entries);
    int chosen = -1;
    for (int step = 0; step < 300; ++step) {
        // The item at the top before the step is remembered, because its index may change while
        // the item itself should stay in view. An empty list has none.
        auto anchor = list.ItemCount() > 0 ? list.Items()[std::size_t(FirstVisibleRow(list))] : nullptr;
        const auto isAtTop = anchor && list.rows->Offset() == 0;
        auto keepsPlace = false;
        switch (Random(6)) {
            // 200 rows of 50 are 10000 high, so some of these offsets lie beyond the last one that
            // still fills the list.
            case 0: list.rows->SetOffset(float(Random(10000))); break;
            case 1: sorted->headers->clicked(SortColumn::Name); break;
            case 2: {
                auto kind = Random(2) ? ItemKind::Tetra : ItemKind::Barb;
                // The set is changed behind the list's back, without SetItems, so the list has to
                // notice by itself.
                kinds->Contains(kind) ? kinds->Remove(kind) : kinds->Add(kind);
                keepsPlace = true;
                break;
            }
            case 3:
                // Refilling in time keeps the vector from running empty, which would give Random a
                // count of zero.
                if (entries.size() < 20) entries = Range(200);
                entries.erase(entries.begin() + Random(int(entries.size())));
                sorted->SetItems(entries, true);
                keepsPlace = true;
                break;
            case 4:
                std::shuffle(entries.begin(), entries.end(), random);
                sorted->SetItems(entries, true);
                keepsPlace = true;
                break;
            case 5:
                // With both kinds switched off there is nothing to choose from.
                if (list.ItemCount() == 0) break;
                chosen = list.Items()[std::size_t(Random(list.ItemCount()))]->number;
                // A new object with the same number is passed, so the choice has to go by the
                // entry's value and not by its address.
                list.Choose(New<Entry>(chosen));
        }
        Run();

        // The expected list is built from scratch in each step. Filtering after a stable sort
        // gives the same order as filtering before it, so the list is free to do either.
        Entries expected = entries;
        sorted->sort(expected, sorted->GetSortCode());
        std::erase_if(expected, [&](auto& entry) { return !kinds->Contains(entry->number % 2 ? ItemKind::Tetra : ItemKind::Barb); });
        ASSERT_EQ(list.Items(), expected) << "step " << step;
        auto shown = Shown(list);
        // A list scrolled by part of a row shows one row more than fits: from offset 120 to 720
        // these are rows 2 to 14, thirteen in all.
        ASSERT_LE(shown.size(), std::size_t(600 / 50 + 1));
        for (std::size_t i = 0; i < shown.size(); ++i) {
            // The first title fixes the position, and the other cells must follow it without a gap
            // or a repeat.
            auto first = list.IndexOf(New<Entry>(shown[0]));
            ASSERT_EQ(shown[i], expected[std::size_t(first) + i]->number) << "step " << step;
        }
        // The choice outlives sorting, filtering and removal, and a cell that is reused for
        // another entry must lose its mark. The initial -1 matches no title.
        for (auto& cell : list.GetGameObject().GetComponentsInChildren<ListCell>())
            ASSERT_EQ(cell->IsChosen(), cell->title->GetText() == std::to_string(chosen)) << "step " << step;
        // Near the end the offset can't grow far enough to bring the remembered item to the top,
        // so nothing is asked of it there.
        auto isAtEnd = list.rows->Offset() >= list.rows->MaxOffset() - 1;
        // A list at its very top stays there even if its first item has moved, for example from
        // row 0 to row 80 in a shuffle.
        if (keepsPlace && isAtTop) {
            ASSERT_EQ(list.rows->Offset(), 0) << "step " << step;
        } else if (keepsPlace && anchor && list.IndexOf(anchor) >= 0 && !isAtEnd) {
            ASSERT_EQ(expected[std::size_t(FirstVisibleRow(list))]->number, anchor->number) << "step " << step;
        }
    }
}

TEST_F(ListTest, AGridHasAShortLastRow) {
    auto list = AddList(3)->list;
    list->SetItems(Range(11));
    Run();
    // Eleven items in rows of three fill three rows and leave two cells in the fourth.
    EXPECT_EQ(list->RowCount(), 4);
    EXPECT_EQ(Shown(*list).size(), 11u);
    std::string chosen;
    // The space after each number would reveal a second call, as "10 10 ".
    list->chosen = [&](auto& entry) { chosen += std::to_string(entry->number) + ' '; };
    Click(list->FindCell(10)->GetGameObject());
    EXPECT_EQ(chosen, "10 ");
    EXPECT_TRUE(list->FindCell(10)->IsChosen());
    list->SetItems({});
    EXPECT_TRUE(IsShown("There is nothing here."));
}

TEST_F(ListTest, NothingScrollsWithoutHeightsCellsOrRows) {
    // Zero, negative and NaN sizes would spoil divisions by the row height or the cells in a row.
    // A NaN offset fails the comparison with 0 below, as NaN equals nothing.
    for (auto [cells, height] : {std::pair(0, 50.0f), std::pair(1, 0.0f), std::pair(-2, NAN)}) {
        auto list = AddList(cells, height)->list;
        // For the empty list, row 2 is also a target that doesn't exist.
        for (int count : {0, 3}) {
            list->SetItems(Range(count), true);
            list->RestorePlace(list->CapturePlace(), true);
            list->ScrollTo(2);
            Run(2);
            EXPECT_EQ(list->rows->Offset(), 0) << cells << " cells, " << height << " high";
        }
        EXPECT_EQ(list->CellsPerRow(), 1);
    }
}

TEST_F(ListTest, DraggingMovesItUnlessSomethingElseIsHeld) {
    auto list = AddList()->list;
    list->SetItems(Range(100));
    auto dragUp = [&] {
        // The centre is taken once, before the drag, because the cell moves along with the
        // pointer.
        const auto cell = CenterOf(list->FindCell(5)->GetGameObject());
        MoveTo(cell);
        // This is the bare press of the pointer, not the one that looks for a button by its text.
        InterfaceTest::Press();
        for (float height : {60.0f, 100.0f}) MoveTo(cell + Vector2(0, height));
        Release();
        return list->rows->Offset();
    };
    // The same drag is made twice, so the second one shows that the block alone had stopped the
    // first.
    screens->BeginBlock();
    EXPECT_EQ(dragUp(), 0);
    screens->EndBlock();
    EXPECT_GT(dragUp(), 0);
}

TEST(ListPlaceTest, FindsTheItemThatWasClosest) {
    // Item 12 is at the top, with a quarter of its row hidden.
    const ListPlace place{.items = {10, 11, 12, 13, 14}, .row = 2, .hidden = 0.25f};
    struct Case {
        const char* name;
        std::vector<std::size_t> shown;
        int cellsPerRow;
        ListPlace::Target target;
    };
    // In a grid of two, item 12 at index 2 lands in row 1. Once it is removed, its neighbours 13
    // and 11 stand at 1 and 2, so row 1 is the target, and the hidden part drops to 0 because it
    // belonged to another item. With no familiar item left the list starts at the top.
    const Case cases[] = {{"the same", {10, 11, 12, 13, 14}, 1, {2, 0.25f}},
                          {"reversed", {14, 13, 12, 11, 10}, 1, {2, 0.25f}},
                          {"in a grid", {14, 13, 12, 11, 10}, 2, {1, 0.25f}},
                          {"removed: the first of its neighbours", {10, 13, 11}, 1, {1, 0}},
                          {"all are new", {1, 2, 3}, 1, {0, 0}},
                          {"none", {}, 1, {0, 0}}};
    for (auto& test : cases) EXPECT_EQ(place.FindIn(test.shown, test.cellsPerRow), test.target) << test.name;
    EXPECT_EQ(ListPlace{}.FindIn({10, 11}, 1), ListPlace::Target{});
}

TEST_F(ListTest, AScreenFindsItsOrderAndPlaceAgain) {
    auto open = [&](ScreenId screen) {
        auto list = AddList();
        list->Follow({.id = 19, .screen = screen});
        list->SetItems(Range(100));
        return list;
    };
    auto first = open(ScreenId::TankPicker);
    Press("Name");
    EXPECT_EQ(first->GetSortCode(), SortCode::GivenNameAscending);
    // Thirty whole rows and 10 of the next make 1510, so the reopened list must restore the part
    // of a row too.
    first->list->rows->SetOffset(30 * 50 + 10);
    Object::Destroy(&first->GetGameObject().GetTransform().Parent()->GetGameObject());
    Run();

    auto second = open(ScreenId::TankPicker);
    EXPECT_EQ(second->GetSortCode(), SortCode::GivenNameAscending);
    EXPECT_NEAR(second->list->rows->Offset(), 1510, 0.1);
    Object::Destroy(&second->GetGameObject().GetTransform().Parent()->GetGameObject());
    // The id is the same and just the screen differs, so places are kept apart by screen.
    EXPECT_EQ(open(ScreenId::RoomPicker)->list->rows->Offset(), 0);
}

TEST_F(ListTest, ACapturedItemComesToTheTopAgain) {
    auto list = AddList()->list;
    auto entries = Range(100);
    list->SetItems(entries);
    // Item 30 moves to index 99 - 30 = 69 by the reversal, which puts its row at 69 × 50 = 3450.
    auto place = list->CapturePlaceOf(30);
    std::reverse(entries.begin(), entries.end());
    list->SetItems(entries);
    list->RestorePlace(place);
    EXPECT_EQ(list->rows->Offset(), 69 * 50);
    EXPECT_EQ(list->CapturePlaceOf(-1).row, 0);
}

TEST(SortColumnsTest, AColumnIsSortedUpThenDownThenNotAtAll) {
    for (auto column : {SortColumn::Name, SortColumn::Size, SortColumn::GivenName, SortColumn::Stress, SortColumn::Effect}) {
        auto up = SortColumns::Next(SortCode::Default, column);
        auto down = SortColumns::Next(up, column);
        EXPECT_EQ(SortColumns::DirectionOf(up, column), SortDirection::Ascending);
        EXPECT_EQ(SortColumns::DirectionOf(down, column), SortDirection::Descending);
        EXPECT_EQ(SortColumns::Next(down, column), SortCode::Default);
    }
    // Changing to another column starts upwards again instead of carrying the direction over.
    EXPECT_EQ(SortColumns::Next(SortCode::NameDescending, SortColumn::Size), SortCode::SizeAscending);
    // This ties the code to its number, so renumbering the sort codes fails here.
    EXPECT_EQ(SortColumns::Make(SortColumn::Effect, SortDirection::Descending), SortCode(10));
}

TEST_F(ListTest, PrimaryGroupsMustAllAcceptAndOneOfTheOthers) {
    auto group = [](KindGroup kind, std::vector<ItemKind> chosen) {
        return New<KindSet>(kind, std::vector{ItemKind::Tetra, ItemKind::Barb, ItemKind::Always}, chosen);
    };
    using enum ItemKind;
    struct Case {
        const char* name;
        FilterGroups::Groups groups;
        std::string accepted;   // of the entries 0, a barb, and 1, a tetra
    };
    // Suitability and Wellbeing are primary, so each of them has to accept an entry, while one of
    // Fish and OtherCreatures is enough. Both entries pass Always: in "both primary groups" it
    // lets 0 and 1 through, and Barb then leaves 0.
    const Case cases[] = {
        {"no groups", {}, "01"},
        {"one kind", {group(KindGroup::Fish, {Tetra})}, "1"},
        {"either group", {group(KindGroup::Fish, {Tetra}), group(KindGroup::OtherCreatures, {Barb})}, "01"},
        {"both primary groups", {group(KindGroup::Suitability, {Always}), group(KindGroup::Wellbeing, {Barb})}, "0"},
        {"a primary group and another", {group(KindGroup::Suitability, {Always}), group(KindGroup::Fish, {Tetra})}, "1"},
        {"nothing chosen", {group(KindGroup::Fish, {})}, ""},
    };
    auto list = AddList();
    for (auto& test : cases) {
        list->Follow({.id = 1, .groups = test.groups});
        list->SetItems(Range(2));
        std::string accepted;
        for (auto& entry : list->list->Items()) accepted += std::to_string(entry->number);
        EXPECT_EQ(accepted, test.accepted) << test.name;
    }
}

TEST_F(ListTest, AClickOnAKindLeavesOnlyThatAndASecondBringsAllBack) {
    using enum ItemKind;
    auto group = [](KindGroup kind, std::vector<ItemKind> kinds) { return New<KindSet>(kind, kinds, kinds); };
    const FilterGroups::Groups groups{group(KindGroup::Wellbeing, {Stressed, AtEase}), group(KindGroup::Fish, {Tetra, Barb}),
                                      group(KindGroup::OtherCreatures, {Always})};
    auto list = AddList();
    list->Follow({.id = 1, .groups = groups});
    auto words = list->filters->GetGameObject().GetComponentsInChildren<TextButton>();
    // The words follow the order of the groups: 0 and 1 for Wellbeing, 2 and 3 for Fish, 4 for
    // OtherCreatures.
    ASSERT_EQ(words.size(), 5u);
    auto click = [&](int word) {
        words[word]->onClick.Raise();
        std::string chosen;
        for (auto& each : groups) chosen += std::to_string(each->Kinds().Count());
        return chosen;
    };
    // The digits count the chosen kinds in each group. With all chosen, the first click leaves
    // Tetra alone and clears the alternatives. The next adds Barb, the third takes Tetra away
    // again, and a click on Barb, now the last one left, brings all back. Wellbeing stays at 2
    // until its own word is clicked.
    EXPECT_EQ(click(2), "210") << "the other creatures are alternatives, how fish feel isn't";
    EXPECT_EQ(click(3), "220");
    EXPECT_EQ(click(2), "210");
    EXPECT_EQ(click(3), "221");
    EXPECT_EQ(click(0), "121");
}

TEST_F(ListTest, CellsShareTheirStyles) {
    auto& cache = services.Resolve<GraphicStyleCache>();
    std::string log;
    auto create = [&](int number, float alpha) {
        // The number and alpha are copied because the function runs after create has returned.
        return [&, number, alpha] {
            log += '+' + std::to_string(number);
            auto style = New<GraphicStyle>(nullptr, [&, number] { log += '-' + std::to_string(number); });
            style->color.a = alpha;
            return style;
        };
    };
    auto key = [](int number) { return TypedValue(IdentityKind::Style, std::to_string(number)); };
    auto first = GraphicStyleBinding::AddTo(Box(AddScreen()), {50, 50});
    auto second = GraphicStyleBinding::AddTo(Box(AddScreen()), {50, 50});
    // The second binding finds style 1 already made, so its create function isn't called. The
    // style also survives the first binding's change to style 2, as the second still shows it.
    first->Show(key(1), create(1, 1));
    second->Show(key(1), create(1, 1));
    first->Show(key(2), create(2, 1));
    EXPECT_EQ(log, "+1+2");
    Object::Destroy(&second->GetGameObject());
    Run();
    EXPECT_EQ(log, "+1+2-1") << "a visible style goes with its last cell";
    first->ShowSprite({});

    // invisible ones wait, the oldest are dropped first
    log.clear();
    // Alpha 0 makes these 23 styles invisible. Releasing 5, 6 and 7 brings them down to 20, while
    // the repeated 7 and the unknown 99 change nothing.
    for (int i = 0; i < 23; ++i) cache.Acquire(key(i), create(i, 0));
    for (int i : {5, 6, 7, 7, 99}) cache.Release(key(i));
    EXPECT_THAT(log, testing::EndsWith("+22-5-6-7"));
    // With 20 left, style 8 may wait unused, and acquiring it again neither drops it nor makes a
    // new one.
    cache.Release(key(8));
    auto again = cache.Acquire(key(8), create(8, 0));
    EXPECT_THAT(log, testing::EndsWith("-7"));
    cache.Release(key(8));
    // A waiting style that has become visible loses its right to wait, and Tidy drops it.
    again->color.a = 1;
    cache.Tidy();
    EXPECT_THAT(log, testing::EndsWith("-7-8"));
    // A failed creation isn't stored: 23 styles less 5, 6, 7 and 8 leave 19.
    EXPECT_FALSE(cache.Acquire(key(200), [] { return Ref<GraphicStyle>(); }));
    EXPECT_EQ(cache.Count(), 19);
}

}
}
