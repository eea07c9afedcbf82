#include "core/AsyncResult.h"
#include "support/QueuedScheduler.h"
#include <gtest/gtest.h>
#include <string>

namespace game {

TEST(AsyncResultTest, DeliversTheFirstValueToEveryContinuation) {
    ServiceContainer context;
    auto scheduler = New<QueuedScheduler>();
    context.Register<IActionScheduler>(scheduler);
    auto result = New<AsyncResult<int>>(context);
    std::string seen;
    auto record = [&](const char* label) { return [&seen, label](int value) { seen += label + std::to_string(value) + " "; }; };

    result->OnCompleted(record("here"), Timing::Here);
    result->OnCompleted(record("pool"), Timing::Pool);
    EXPECT_FALSE(result->IsComplete());
    result->Complete(1);
    result->Complete(2);
    EXPECT_EQ(seen, "here1 ");
    result->OnCompleted(record("main"));
    EXPECT_EQ(seen, "here1 main1 ");
    scheduler->RunAll();
    EXPECT_EQ(seen, "here1 main1 pool1 ");

    New<AsyncResult<int>>(context, 3)->OnCompleted(record("late"));
    EXPECT_EQ(seen, "here1 main1 pool1 late3 ");
}

}
