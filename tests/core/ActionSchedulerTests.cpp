#include "core/services/ActionScheduler.h"
#include "support/CountedErrors.h"
#include "support/SceneTest.h"

namespace game {
namespace {

struct ActionSchedulerTest : SceneTest {
    ActionSchedulerTest() { services.Register<IErrorReporter>(errors); }
    auto Say(const char* word) {
        return [this, word] { said += word; };
    }
    std::string Frame(float seconds = 0.25f) {
        said.clear();
        world.RunFrame(seconds);
        return said;
    }

    Ref<CountedErrors> errors = New<CountedErrors>();
    Ref<ActionScheduler> scheduler = Add<ActionScheduler>(services);
    std::string said;
};

TEST_F(ActionSchedulerTest, RunsWhatIsDueByTimeThenByPosting) {
    scheduler->ScheduleAfter(Say("late "), 0.5f);
    scheduler->ScheduleAfter(Say("soon "), 0.25f);
    scheduler->ScheduleAfter(Say("never "), std::numeric_limits<float>::infinity());
    scheduler->ScheduleAfter(Say("undecided "), std::numeric_limits<float>::quiet_NaN());
    scheduler->Post(Say("next "));
    scheduler->Post(Timing::MainThreadDelayed, Say("delayed "));
    scheduler->Post(Timing::MainThread, Say("now "));
    scheduler->Post(Timing::Here, Say("here "));
    EXPECT_EQ(said, "now here ");
    EXPECT_EQ(Frame(), "undecided next delayed soon ");
    EXPECT_EQ(Frame(), "late ");
    EXPECT_EQ(Frame(), "");
}

TEST_F(ActionSchedulerTest, LeavesWhatIsPostedMeanwhileToTheNextPass) {
    scheduler->Post([this] {
        said += "first ";
        scheduler->Post(Say("posted "));
        scheduler->RunOnMainThread(Say("at once "));
    });
    scheduler->Post(Say("second "));
    EXPECT_EQ(Frame(), "first at once second ");
    EXPECT_EQ(Frame(), "posted ");
}

TEST_F(ActionSchedulerTest, ReportsEachErrorOnceAndGoesOn) {
    auto fail = [] { throw ResultException("Out of food."); };
    for (auto timing : {Timing::MainThread, Timing::MainThreadDelayed, Timing::Pool, Timing::OffMainThread, Timing::Here})
        scheduler->Post(timing, fail);
    scheduler->Post(Say("after "));
    EXPECT_EQ(Frame(), "after ");
    engine::Object::DestroyImmediate(scheduler);
    EXPECT_EQ(errors->reports, 5);
    EXPECT_EQ(world.log.Count(engine::LogKind::Error), 0);
}

TEST_F(ActionSchedulerTest, FinishesWorkOnOtherThreadsBeforeItGoes) {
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

TEST(WorkerPool, EndsOnlyAfterJobsThatPostOthers) {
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
