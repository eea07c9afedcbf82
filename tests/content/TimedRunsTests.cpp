#include "content/TimedRuns.h"
#include "content/tanks/BuiltInTankService.h"
#include "core/services/ActionScheduler.h"
#include "engine/scene/World.h"
#include "support/FakeUiService.h"
#include "support/TankFixture.h"
#include "support/TempFolder.h"
#include <gtest/gtest.h>

namespace game {
namespace {

/// Shows one operation, which starts at once.
struct OneScreen final : FakeUiService, ITaskProgressScreen {
    Ref<ITaskProgressScreen> OpenTaskProgress(IQueuedOperation& operation) override {
        shown = &operation;
        operation.Start();
        return this;
    }
    bool IsOpen() const override { return bool(shown); }
    void SetProgress(double value) override { progress = value; }
    void Rebind(IQueuedOperation& operation) override { shown = &operation; }
    void Close() override { shown = nullptr; }

    Ref<IQueuedOperation> shown;
    double progress = -1;
};

struct TimedRunsTest : testing::Test, TankFixture {
    TimedRunsTest() {
        services.Register<IUiService>(ui);
        services.Register<IActionScheduler>(New<engine::GameObject>("Scheduler")->AddComponent<ActionScheduler>(services));
    }
    void WaitUntil(double seconds) {
        while (world.clock.unscaledTime < seconds) world.RunFrame(0.125f);
    }

    TempFolder folder;
    engine::World world{engine::Application::Below(folder.path)};
    Ref<OneScreen> ui = New<OneScreen>();
};

TEST_F(TimedRunsTest, AResetShowsItsProgressAndEnds) {
    auto tank = EmptyTank();
    auto& service = dynamic_cast<BuiltInTankService&>(tank->GetService());
    service.AdvanceProgress();
    EXPECT_EQ(TimedRuns::Reset(service, services), OperationStatus::Done);
    EXPECT_EQ(service.AdvanceProgress().fraction, 0.005f) << "it begins again";
    for (auto [seconds, progress] : {std::pair(0.5, 0.0), {1.5, 0.1}, {2.5, 1.0}}) {
        WaitUntil(seconds);
        EXPECT_EQ(ui->progress, progress) << seconds;
        EXPECT_TRUE(ui->IsOpen());
    }
    WaitUntil(3.5);
    EXPECT_FALSE(ui->IsOpen());
    EXPECT_EQ(Errors(), 0);
}

TEST_F(TimedRunsTest, AWaitCallsBackUnlessItIsCancelled) {
    int calls = 0;
    TimedRuns::Wait(services, [&] { ++calls; });
    WaitUntil(0.375);
    EXPECT_EQ(calls, 0);
    WaitUntil(1);
    EXPECT_EQ(calls, 1);
    TimedRuns::Wait(services, [&] { ++calls; });
    WaitUntil(1.25);
    ui->shown->Cancel();
    WaitUntil(2);
    EXPECT_EQ(calls, 1);
}

}
}
