#include "base/ReadOnlyListView.h"
#include "base/ReorderableList.h"
#include <gtest/gtest.h>

using namespace game;

using Items = std::vector<int>;

TEST(ReorderableList, MovesBesideATarget) {
    using enum Placement;
    struct Case {
        int item, target;
        Placement placement;
        int columns;
        Items after;
    };
    const Case cases[] = {
        {5, 2, Above, 1, {0, 1, 5, 2, 3, 4, 6, 7}},
        {5, 2, Below, 1, {0, 1, 2, 5, 3, 4, 6, 7}},
        {1, 4, Left, 1, {0, 2, 3, 1, 4, 5, 6, 7}},
        {1, 4, Right, 1, {0, 2, 3, 4, 1, 5, 6, 7}},
        {1, 4, On, 1, {0, 2, 3, 4, 1, 5, 6, 7}},
        {4, 1, On, 1, {0, 4, 1, 2, 3, 5, 6, 7}},
        {4, 1, Placement(77), 1, {0, 4, 1, 2, 3, 5, 6, 7}},
        {7, 4, UpperLeft, 3, {0, 1, 2, 3, 7, 4, 5, 6}},
        {0, 4, LowerRight, 3, {1, 2, 3, 4, 0, 5, 6, 7}},
        {7, 4, Above, 3, {0, 7, 1, 2, 3, 4, 5, 6}},
        {0, 4, Below, 3, {1, 2, 3, 4, 5, 6, 7, 0}},
        {5, 1, Above, 3, {5, 0, 1, 2, 3, 4, 6, 7}},
        {1, 6, Below, 2147483647, {0, 2, 3, 4, 5, 6, 7, 1}},
    };
    for (auto& c : cases) {
        ReorderableList<int> list({0, 1, 2, 3, 4, 5, 6, 7});
        EXPECT_TRUE(list.MoveRelative(c.item, c.target, c.placement, c.columns > 1 ? ListLayout::Grid : ListLayout::Column, c.columns));
        EXPECT_EQ(list.ToArray(), c.after) << c.item << " beside " << c.target << ", placement " << int(c.placement);
    }
    ReorderableList<int> list({0, 1});
    EXPECT_FALSE(list.MoveRelative(0, 0, On, ListLayout::Column, 1));
    EXPECT_FALSE(list.MoveRelative(0, 9, On, ListLayout::Column, 1));
    EXPECT_FALSE(list.MoveRelative(9, 0, On, ListLayout::Column, 1));
}

TEST(ReorderableList, ReplacesAndSwaps) {
    ReorderableList<int> list({1, 2, 3});
    EXPECT_TRUE(list.Replace(2, 9));
    EXPECT_FALSE(list.Replace(2, 8));
    EXPECT_TRUE(list.Swap(1, 3));
    EXPECT_TRUE(list.Swap(1, 1));
    EXPECT_FALSE(list.Swap(1, 2));
    EXPECT_EQ(list.ToArray(), (Items{3, 9, 1}));
}

TEST(ReadOnlyListView, ShowsItemsAsAnotherType) {
    struct IShown : virtual Shared {};
    struct Record : IShown {};
    ObservableList<Ref<Record>> list;
    list.Add(New<Record>());
    list.Add(New<Record>());
    ReadOnlyListView<Ref<IShown>, Ref<Record>> view(list);
    int visited = 0;
    for (const Ref<IShown>& item : view) EXPECT_EQ(view.IndexOf(item), visited++);
    EXPECT_EQ(visited, 2);
    EXPECT_FALSE(view.Contains(New<Record>()));
    EXPECT_THROW(view[2], IndexError);
}
