#include "core/texts/PlainText.h"
#include "state/operations/OperationQueue.h"
#include "state/operations/OperationTexts.h"
#include "support/FakeUiService.h"
#include "support/QueuedScheduler.h"
#include "support/TextContext.h"
#include <gtest/gtest.h>

using namespace game;
using enum OperationStatus;

namespace {

struct Screen final : ITaskProgressScreen {
    bool IsOpen() const override { return isOpen; }
    void SetProgress(double value) override { fraction = value; }
    void Rebind(IQueuedOperation& operation) override { shown = &operation; }
    void Close() override { isOpen = false; }

    IQueuedOperation* shown = nullptr;
    double fraction = 0;
    bool isOpen = true;
};

struct Ui final : FakeUiService {
    Ref<ITaskProgressScreen> OpenTaskProgress(IQueuedOperation& operation) override {
        screens.push_back(New<Screen>());
        screens.back()->shown = &operation;
        operation.Start();
        return screens.back();
    }
    std::vector<Ref<Screen>> screens;
};

struct OperationQueueTest : testing::Test {
    OperationQueueTest() {
        services.Register<IActionScheduler>(scheduler);
        services.Register<IOperationQueue>(queue);
        services.Register<IUiService>(ui);
    }
    /// Returns an operation that logs its callbacks, as in "run a;done a;".
    Ref<IQueuedOperation> Operation(const std::string& name) {
        auto logs = [&](const std::string& what) { return [this, line = what + " " + name + ";"](IQueuedOperation&) { log += line; }; };
        return queue->CreateOperation({.run = logs("run"), .done = logs("done"), .cancelled = logs("cancelled")});
    }
    std::string RunAll() {
        scheduler->RunAll();
        return std::exchange(log, {});
    }

    TextContext services;
    Ref<QueuedScheduler> scheduler = New<QueuedScheduler>();
    Ref<OperationQueue> queue = New<OperationQueue>(services);
    Ref<Ui> ui = New<Ui>();
    std::string log;
};

TEST_F(OperationQueueTest, OperationsRunTogetherAndTakeTheScreenInTurn) {
    auto a = Operation("a"), b = Operation("b"), c = Operation("c");
    EXPECT_EQ(a->Enqueue(), Done);
    for (auto& waiting : {b, c, c}) EXPECT_EQ(waiting->Enqueue(), NotShown);
    EXPECT_EQ(a->ReportProgress(0.1), NotRunning);
    EXPECT_EQ(a->Finish(), NotRunning);
    EXPECT_EQ(RunAll(), "run a;run b;run c;");
    EXPECT_EQ(a->Enqueue(), AlreadyRunning);

    auto screen = ui->screens.at(0);
    EXPECT_EQ(a->ReportProgress(0.25), Done);
    EXPECT_EQ(b->ReportProgress(0.5), NotShown);
    EXPECT_EQ(screen->fraction, 0.25);

    EXPECT_EQ(b->Finish(), NotShown);
    EXPECT_EQ(a->Finish(), Done);
    EXPECT_EQ(screen->shown, c.Get());
    EXPECT_EQ(a->State(), OperationState::Running);
    EXPECT_EQ(RunAll(), "done b;done a;");
    EXPECT_EQ(a->State(), OperationState::Finished);

    // The screen closes in a later pass, and an operation that comes before then gets another one.
    EXPECT_EQ(c->Cancel(), Done);
    EXPECT_EQ(Operation("d")->Enqueue(), Done);
    EXPECT_TRUE(screen->isOpen);
    EXPECT_EQ(RunAll(), "cancelled c;run d;");
    EXPECT_FALSE(screen->isOpen);
    EXPECT_TRUE(ui->screens.at(1)->isOpen);
}

TEST_F(OperationQueueTest, AScreenThatOthersHaveClosedIsReplaced) {
    auto a = Operation("a"), b = Operation("b"), c = Operation("c");
    for (auto& operation : {a, b}) operation->Enqueue();
    RunAll();
    ui->screens.at(0)->isOpen = false;
    EXPECT_EQ(a->ReportProgress(0.5), NotShown);
    EXPECT_EQ(c->Enqueue(), Done);
    EXPECT_EQ(RunAll(), "run c;");
    EXPECT_EQ(a->Finish(), NotShown);
    EXPECT_EQ(ui->screens.at(1)->shown, c.Get());

    ui->screens.at(1)->isOpen = false;
    EXPECT_EQ(c->Finish(), Done);
    EXPECT_EQ(ui->screens.at(2)->shown, b.Get());
    EXPECT_EQ(RunAll(), "done a;done c;");
}

TEST_F(OperationQueueTest, WithoutAScreenOperationsStartAtOnce) {
    services.Register<IUiService>(New<FakeUiService>());
    for (auto name : {"a", "b"}) {
        auto operation = Operation(name);
        EXPECT_EQ(operation->Enqueue(), NotShown);
        EXPECT_EQ(RunAll(), std::string("run ") + name + ";");
        EXPECT_EQ(operation->Finish(), NotShown);
        EXPECT_EQ(RunAll(), std::string("done ") + name + ";");
    }
}

TEST_F(OperationQueueTest, AnOperationCancelledBeforeItsStartNeverRunsAndFreesTheScreen) {
    auto operation = Operation("a");
    operation->Enqueue();
    EXPECT_EQ(operation->Cancel(), NotRunning);
    EXPECT_EQ(operation->Cancel(), NotRunning);
    EXPECT_EQ(operation->Enqueue(), NotRunning);
    EXPECT_EQ(RunAll(), "cancelled a;");
    EXPECT_EQ(operation->State(), OperationState::Cancelled);
    EXPECT_FALSE(ui->screens.at(0)->isOpen);
}

TEST_F(OperationQueueTest, WorkThatThrowsIsReportedAndFreesTheScreen) {
    queue->CreateOperation({.run = [](IQueuedOperation&) { throw ArgumentError("Broken."); }})->Enqueue();
    RunAll();
    EXPECT_EQ(services.errors->reports, 1);
    EXPECT_FALSE(ui->screens.at(0)->isOpen);
}

TEST_F(OperationQueueTest, AnOperationWithoutADoneCallbackCantFinish) {
    auto operation = queue->CreateOperation({.run = [](IQueuedOperation&) {}});
    operation->Enqueue();
    RunAll();
    EXPECT_EQ(operation->Finish(), NoDoneCallback);
    EXPECT_EQ(operation->ReportProgress(1), Done);
}

TEST_F(OperationQueueTest, ShowsProgressInWholePerCent) { EXPECT_EQ(OperationTexts::ProgressText(0.125f, services)->GetString(), "12%"); }

}
