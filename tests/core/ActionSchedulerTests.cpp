#include "core/services/ActionScheduler.h"
#include "support/CountedErrors.h"
#include "support/SceneTest.h"

namespace game {
namespace {

struct ActionSchedulerTest : SceneTest {
    ActionSchedulerTest() { services.Register<IErrorReporter>(errors); }
    auto Append(const char* word) {
        return [this, word] { output += word; };
    }
    std::string Frame(float seconds = 0.25f) {
        output.clear();
        world.RunFrame(seconds);
        return output;
    }

    Ref<CountedErrors> errors = New<CountedErrors>();
    Ref<ActionScheduler> scheduler = Add<ActionScheduler>(services);
    std::string output;
};

TEST_F(ActionSchedulerTest, RunsActionsByDueTimeThenPostingOrder) {
    scheduler->ScheduleAfter(Append("late "), 0.5f);
    scheduler->ScheduleAfter(Append("soon "), 0.25f);
    scheduler->ScheduleAfter(Append("never "), std::numeric_limits<float>::infinity());
    scheduler->ScheduleAfter(Append("nan "), std::numeric_limits<float>::quiet_NaN());
    scheduler->Post(Append("next "));
    scheduler->Post(Timing::MainThreadDelayed, Append("delayed "));
    scheduler->Post(Timing::MainThread, Append("now "));
    scheduler->Post(Timing::Here, Append("here "));
    EXPECT_EQ(output, "now here ");
    EXPECT_EQ(Frame(), "nan next delayed soon ");
    EXPECT_EQ(Frame(), "late ");
    EXPECT_EQ(Frame(), "");
}

TEST_F(ActionSchedulerTest, DefersActionsPostedDuringAPass) {
    scheduler->Post([this] {
        output += "first ";
        scheduler->Post(Append("posted "));
        scheduler->RunOnMainThread(Append("at once "));
    });
    scheduler->Post(Append("second "));
    EXPECT_EQ(Frame(), "first at once second ");
    EXPECT_EQ(Frame(), "posted ");
}

TEST_F(ActionSchedulerTest, ReportsEachErrorOnceAndContinues) {
    auto fail = [] { throw ResultException("Out of food."); };
    for (auto timing : {Timing::MainThread, Timing::MainThreadDelayed, Timing::Pool, Timing::OffMainThread, Timing::Here})
        scheduler->Post(timing, fail);
    scheduler->Post(Append("after "));
    EXPECT_EQ(Frame(), "after ");
    engine::Object::DestroyImmediate(scheduler);
    EXPECT_EQ(errors->reports, 5);
    EXPECT_EQ(world.log.Count(engine::LogKind::Error), 0);
}

TEST_F(ActionSchedulerTest, FinishesPoolJobsWhenDestroyed) {
    std::atomic<int> done = 0;
    for (int i = 0; i < 20; ++i)
        scheduler->Post(Timing::Pool, [&] {
            EXPECT_FALSE(scheduler->IsMainThread());
            scheduler->Post(Timing::OffMainThread,
                            [&, worker = std::this_thread::get_id()] { EXPECT_EQ(std::this_thread::get_id(), worker); });
            scheduler->RunOnMainThread([&] {
                EXPECT_TRUE(scheduler->IsMainThread());
                scheduler->Post(Timing::Pool, [&] { ++done; });
            });
        });
    scheduler->ScheduleAfter([&] { done = -100; }, 1);
    engine::Object::DestroyImmediate(scheduler);
    EXPECT_EQ(done, 20);
}

TEST(WorkerPool, RunsJobsPostedDuringShutdown) {
    std::atomic<int> left = 1000;
    std::function<void()> postNext;
    {
        WorkerPool pool;
        postNext = [&] {
            if (--left > 0) pool.Post(postNext);
        };
        pool.Post(postNext);
    }
    EXPECT_EQ(left, 0);
}

}
}
