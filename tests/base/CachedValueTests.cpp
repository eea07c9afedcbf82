/*
 * Checks three small containers that keep values: a history with a fixed capacity, a value made on
 * first use, and a value that is recomputed after being invalidated. The call counters show when a
 * factory really ran.
 */
#include "base/BoundedHistory.h"
#include "base/ComputedValue.h"
#include "base/LazyValue.h"
#include <gtest/gtest.h>

using namespace game;

TEST(BoundedHistory, DropsTheOldest) {
    BoundedHistory<int> history(3);
    for (int value : {1, 2, 3, 4, 5}) history.Add(value);
    EXPECT_EQ(history.ToArray(), (std::vector{3, 4, 5}));
    history.Clear();
    history.Add(6);
    EXPECT_EQ(history.ToArray(), std::vector{6});

    BoundedHistory<int> withoutCapacity(0);
    withoutCapacity.Add(1);
    EXPECT_EQ(withoutCapacity.Count(), 0);
    EXPECT_THROW(BoundedHistory<int>(-1), ArgumentRangeError);
}

TEST(LazyValue, CallsItsFactoryUntilItSucceeds) {
    int calls = 0;
    // The first call throws and nothing is stored, so the next read tries again and gets 2. The
    // third read still gives 2, which shows the factory wasn't called anew.
    LazyValue<int> value([&] {
        if (++calls == 1) throw Error("not yet");
        return calls;
    });
    EXPECT_THROW(value.Value(), Error);
    EXPECT_EQ(value.Value(), 2);
    EXPECT_EQ(value.Value(), 2);
    value.Reset([] { return 7; });
    EXPECT_EQ(value.Value(), 7);
    EXPECT_THROW(LazyValue<int>().Value(), NullReferenceError);
}

TEST(ComputedValue, ComputesAgainWhenInvalidated) {
    int calls = 0;
    ComputedValue<int> value([&] { return ++calls; });
    // Both reads give 1; computing twice would add up to 3.
    EXPECT_EQ(value.Get() + value.Get(), 2);
    value.Invalidate();
    EXPECT_EQ(value.Get(), 2);
}
