#include "core/DisposableBag.h"
#include <gtest/gtest.h>

namespace game {

struct Subscription : Shared {
    int undone = 0;
    void Undo() { ++undone; }
};

TEST(DisposableBagTest, RunsItsActionsOnce) {
    auto subscription = New<Subscription>();
    auto undo = Bind<&Subscription::Undo>(subscription.Get());
    DisposableBag bag;
    for (int i = 0; i < 3; ++i) bag.Add(undo);
    bag.Remove(undo);
    EXPECT_EQ(subscription->undone, 0);
    bag.Dispose();
    bag.Dispose();
    EXPECT_EQ(subscription->undone, 2);
}

}
