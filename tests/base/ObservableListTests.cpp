#include "base/ObservableList.h"
#include <functional>
#include <gtest/gtest.h>

using namespace game;

struct Listener : virtual Shared {
    int calls = 0;
    void OnChanged() { ++calls; }
};

TEST(ObservableList, NotifiesOnlyWhenRequested) {
    ObservableList<int> list({1, 2});
    auto listener = New<Listener>();
    list.Changes().Add(Bind<&Listener::OnChanged>(listener.Get()));
    struct Case {
        const char* name;
        std::function<void()> change;
        int calls;
        std::vector<int> after;
    };
    // clang-format off
    const Case cases[] = {
        {"add", [&] { list.Add(3); }, 1, {1, 2, 3}},
        {"add silently", [&] { list.Add(1, Notify::No); }, 0, {1, 2, 3, 1}},
        {"remove the first equal", [&] { EXPECT_TRUE(list.Remove(1)); }, 1, {2, 3, 1}},
        {"remove an absent one", [&] { EXPECT_FALSE(list.Remove(9)); }, 0, {2, 3, 1}},
        {"add several", [&] { list.AddAll({5, 6}); }, 1, {2, 3, 1, 5, 6}},
        {"remove by index", [&] { list.RemoveAt(3, Notify::No); }, 0, {2, 3, 1, 6}},
        {"insert", [&] { list.Insert(4, 7); }, 0, {2, 3, 1, 6, 7}},
        {"set", [&] { list[0] = 8; }, 0, {8, 3, 1, 6, 7}},
        {"clear", [&] { list.Clear(); }, 1, {}},
        {"clear again", [&] { list.Clear(); }, 1, {}},
        {"clear silently", [&] { list.Clear(Notify::No); }, 0, {}},
    };
    // clang-format on
    for (auto& c : cases) {
        listener->calls = 0;
        c.change();
        EXPECT_EQ(listener->calls, c.calls) << c.name;
        EXPECT_EQ(list.ToArray(), c.after) << c.name;
    }
}

TEST(ObservableList, RejectsInvalidIndicesAndChangesDuringIteration) {
    ObservableList<int> list({1, 2});
    EXPECT_THROW(list[2], IndexError);
    EXPECT_THROW(list[-1], IndexError);
    EXPECT_THROW(list.RemoveAt(2, Notify::No), IndexError);
    EXPECT_THROW(list.Insert(3, 0), IndexError);
    EXPECT_EQ(list.IndexOf(2), 1);
    EXPECT_EQ(list.IndexOf(3), -1);
    EXPECT_THROW(for (int item : list) list.Remove(item), InvalidOperationError);
}
