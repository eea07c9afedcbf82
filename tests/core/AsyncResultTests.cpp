#include "core/AsyncResult.h"
#include "core/QueuedScheduler.h"
#include <gtest/gtest.h>
#include <string>

namespace game {

TEST(AsyncResultTest, ComesOnceToEverybodyWhoAsks) {
    ServiceContainer context;
    auto scheduler = New<QueuedScheduler>();
    context.Register<IActionScheduler>(scheduler);
    auto result = New<AsyncResult<int>>(context);
    std::string seen;
    auto see = [&](const char* who) { return [&seen, who](int value) { seen += who + std::to_string(value) + " "; }; };

    result->OnCompleted(see("here"), Timing::Here);
    result->OnCompleted(see("pool"), Timing::Pool);
    EXPECT_FALSE(result->IsComplete());
    result->Complete(1);
    result->Complete(2);
    EXPECT_EQ(seen, "here1 ");
    result->OnCompleted(see("main"));
    EXPECT_EQ(seen, "here1 main1 ");
    scheduler->RunAll();
    EXPECT_EQ(seen, "here1 main1 pool1 ");

    New<AsyncResult<int>>(context, 3)->OnCompleted(see("late"));
    EXPECT_EQ(seen, "here1 main1 pool1 late3 ");
}

}
