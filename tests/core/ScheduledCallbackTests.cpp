#include "core/ScheduledCallback.h"
#include "support/QueuedScheduler.h"
#include <gtest/gtest.h>

namespace game {

TEST(ScheduledCallbackTest, PostsTheChosenCallbackWithTheValue) {
    struct Owner final : IContextHolder {
        ServiceContainer* FindContext() const override { return context; }
        ServiceContainer* context = nullptr;
    };
    ServiceContainer services;
    auto scheduler = New<QueuedScheduler>();
    services.Register<IActionScheduler>(scheduler);
    auto owner = New<Owner>();
    std::string seen;
    auto record = [&](const char* label) { return [&seen, label](int value) { seen += label + std::to_string(value) + " "; }; };
    auto callback = New<ScheduledCallback<int>>(owner, Timing::Pool, 4, record("first"), record("second"));

    EXPECT_THROW(callback->PostSecond(), NullReferenceError);
    owner->context = &services;
    callback->PostSecond();
    callback->PostFirst();
    callback = {};
    EXPECT_EQ(seen, "");
    scheduler->RunAll();
    EXPECT_EQ(seen, "second4 first4 ");
    EXPECT_THROW(ScheduledCallback<int>::Unsupported(), InvalidOperationError);
}

}
