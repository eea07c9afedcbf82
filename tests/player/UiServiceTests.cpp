/*
 * Runs the interface with real services, feeding it keys, operations and frames, and then reads
 * the mode, the open screens and the selection. The fixture creates the program, takes out the
 * clip service and begins a game, in that order, and each test goes on from there. Most effects
 * need frames to pass, so the tests call Run between a cause and its check, and leave it out where
 * the effect must be immediate. An error logged along the way fails the test when the fixture is
 * destroyed.
 */
#include "api/IGameStateService.h"
#include "api/IOperationQueue.h"
#include "api/IVideoClipService.h"
#include "content/tanks/StoredTanks.h"
#include "engine/input/InputSystem.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "modules/fish/FishSet.h"
#include "player/AppRoot.h"
#include "state/stages/StatePart.h"
#include "support/SceneTest.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/GroundController.h"
#include "ui/dialogs/TaskProgressScreen.h"
#include "ui/service/UiService.h"

using namespace engine;

namespace game {
namespace {

/// The program with its screens, without a scene.
struct UiServiceTest : SceneTest {
    UiServiceTest() {
        AppRoot::Create(services, StartUp::ServicesOnly, GameContent::BuiltIn, Interface::Screens);
        // Has to precede Begin, which already runs frames in a new mode.
        services.Register<IVideoClipService>(Ref<IVideoClipService>());   // else a clip opens in each new mode, and takes Escape
        Begin(GameKind::Simulation);
    }
    ~UiServiceTest() override {
        // The world belongs to the base class, so its log is still there in this destructor.
        for (auto& entry : world.log.Entries())
            if (entry.kind == LogKind::Error) ADD_FAILURE() << "Logged error: " << entry.text;
    }
    void Begin(GameKind kind) {
        auto& games = services.Resolve<IGameStateService>();
        // The kind is set before NewGame, which starts the game from these settings. Tests call
        // this again to replace a running game.
        games.Settings().mode = kind;
        games.NewGame(OpeningScreen::Skip);
        Run();
    }
    // Two frames make 0.1 seconds. Tests that wait for a screen to disappear pass 10, which is
    // half a second.
    void Run(int frames = 2) { world.RunFrames(frames, 0.05f); }
    void PressEscape() {
        auto& input = InputSystem::Current();
        // Press and release both arrive before the next frame, so a key that is already up again
        // must still count.
        input.FeedKey(KeyCode::Escape, true);
        input.FeedKey(KeyCode::Escape, false);
        Run();
    }
    /// The game shows it.
    Ref<ITank> AddTank() {
        // Works on the game of the moment, so after another Begin the tank joins the new game.
        // Tests that take the first fish rely on the first built-in tank having one.
        auto game = Ui().GetGame();
        auto tank = BuiltInStoredTanks().front().create(game);
        game->GetTankSet().AddUnchecked(tank);
        game->SetTarget(TargetRef::ForTank(tank), TargetNotice::Announce);
        return tank;
    }
    UiService& Ui() const { return services.Resolve<UiService>(); }
};

TEST_F(UiServiceTest, EscapeClosesTheTopmostScreenAndThenGoesBack) {
    Ui().modes->TrySet(UiMode::Fish);
    std::vector<bool> answers;
    // Opened first and so lying beneath the message: the first Escape must leave it open and
    // unanswered, the second answers it with no. Comparing the whole list also proves that the
    // answer comes just once.
    Ui().ConfirmWaterAction([&](bool isConfirmed) { answers.push_back(isConfirmed); });
    Ui().ShowMessage(PlainText::Empty());
    PressEscape();
    EXPECT_EQ(Ui().OpenScreenCount(), 1);
    EXPECT_TRUE(answers.empty());
    PressEscape();
    EXPECT_EQ(answers, std::vector{false}) << "the water doesn't wait for ever";
    // From the fish mode Escape leads to Main, then to Home, and a further one stays at Home.
    for (auto mode : {UiMode::Main, UiMode::Home, UiMode::Home}) {
        PressEscape();
        EXPECT_EQ(Ui().modes->Get(), mode);
    }
}

TEST_F(UiServiceTest, AnOperationShowsItsProgressUntilItIsOver) {
    auto& queue = services.Resolve<IOperationQueue>();
    Ref<IQueuedOperation> running;
    auto makeOperation = [&] {
        // Keeps the operation that was started, to compare it with the one enqueued. Nothing
        // finishes by itself here, so the test decides when each one ends.
        return queue.CreateOperation({.run = [&](IQueuedOperation& operation) { running = &operation; }, .done = [](IQueuedOperation&) {}});
    };
    auto first = makeOperation();
    first->Enqueue();
    Run();
    ASSERT_EQ(running, first) << "the screen starts what it shows";
    // No frame runs before the label is read, so the report itself must update it. 0.375 is 37.5
    // percent, shown rounded up as 38%.
    first->ReportProgress(0.375);
    auto screen = Ui().screens->Find<TaskProgressScreen>();
    ASSERT_TRUE(screen);
    EXPECT_EQ(screen->progressLabel->GetText(), "38%");

    // Enqueued before the first one finishes, so the queue is never empty in between and the
    // screen has a reason to stay.
    auto second = makeOperation();
    second->Enqueue();
    first->Finish();
    Run();
    EXPECT_TRUE(Ui().screens->Find<TaskProgressScreen>()) << "it goes on with the next one";
    PressEscape();
    // Gives the screen time to go away after the cancelling.
    Run(10);
    EXPECT_EQ(second->State(), OperationState::Cancelled);
    EXPECT_EQ(Ui().OpenScreenCount(), 0);
}

TEST_F(UiServiceTest, NothingShowsThroughWhileATankLoads) {
    const OperationSetup setup{.kind = OperationKind::WithTip, .run = [](IQueuedOperation&) {}, .done = [](IQueuedOperation&) {}};
    auto loading = services.Resolve<IOperationQueue>().CreateOperation(setup);
    loading->Enqueue();
    // Looked up straight after Enqueue, without a frame: the screen must already exist and be
    // fully opaque, with no fading in.
    auto screen = Ui().screens->Find<TaskProgressScreen>();
    ASSERT_TRUE(screen);
    EXPECT_EQ(screen->GetGameObject().GetComponent<CanvasGroup>()->alpha, 1) << "the next frame may take seconds";
    Run();
    loading->Finish();
    Run(10);
    EXPECT_EQ(Ui().OpenScreenCount(), 0);
}

TEST_F(UiServiceTest, AGameThatBeginsWhileTheFormerOneLoadsShowsItsOwnProgress) {
    auto& queue = services.Resolve<IOperationQueue>();
    auto load = [&] {
        auto operation = queue.CreateOperation({.run = [](IQueuedOperation&) {}, .done = [](IQueuedOperation&) {}});
        operation->Enqueue();
        Run();
        return operation;
    };
    // Still unfinished when the next game begins, so its end comes late, when the screen of the
    // next load is open.
    auto former = load();
    Begin(GameKind::Relaxed);
    Run(10);   // the former screen is destroyed by now
    auto next = load();
    // Finishing the former load must neither close the new screen nor disturb its progress, which
    // is why the 50% is checked after it.
    former->Finish();
    next->ReportProgress(0.5);
    auto screen = Ui().screens->Find<TaskProgressScreen>();
    ASSERT_TRUE(screen);
    EXPECT_EQ(screen->progressLabel->GetText(), "50%");
    next->Finish();
    Run(10);
    EXPECT_EQ(Ui().OpenScreenCount(), 0);
}

TEST_F(UiServiceTest, TheSceneSelectsAndEscapeClearsThatFirst) {
    auto tank = AddTank();
    auto fish = tank->GetFish().Items()[0];
    auto& scene = services.Resolve<ISceneControls>();
    Ui().modes->TrySet(UiMode::Fish);
    // A fish without its tank is excluded and can't be selected; the same fish together with its
    // tank can.
    EXPECT_TRUE(scene.IsExcluded(nullptr, fish.Get()));
    EXPECT_FALSE(scene.TrySelect(nullptr, fish.Get()));
    EXPECT_TRUE(scene.TrySelect(tank.Get(), fish.Get()));
    PressEscape();
    EXPECT_FALSE(Ui().fish->Selected().Value());
    // The first Escape used itself up on the selection, so the mode hasn't changed.
    EXPECT_EQ(Ui().modes->Get(), UiMode::Fish);

    scene.TrySelect(tank.Get(), fish.Get());
    // Removal clears the selection too, so the next Escape finds nothing to clear and goes back to
    // Main at once.
    Ui().OnFishRemoved(*tank, *fish);
    EXPECT_FALSE(Ui().fish->Selected().Value());
    PressEscape();
    EXPECT_EQ(Ui().modes->Get(), UiMode::Main);

    Ui().modes->TrySet(UiMode::Activity);
    Ui().switches->walkMode.TrySet(true, nullptr);
    // Walking comes before the mode in the same way: Escape ends it and stays in Activity.
    PressEscape();
    EXPECT_FALSE(Ui().switches->walkMode.Get());
    EXPECT_EQ(Ui().modes->Get(), UiMode::Activity);
}

TEST_F(UiServiceTest, TheBrushesFollowTheTankOfTheGame) {
    AddTank();
    Ui().ground->viewMode.Set(GroundViewMode::Height);
    // Read once the tank is there and the view is chosen. The maximum itself is a legal value, and
    // it must reach the brush that the service hands out.
    const auto range = Ui().ground->Brush(BrushPart::Radius).Range().Value();
    EXPECT_EQ(Ui().ground->Brush(BrushPart::Radius).Set(range.maximum), ValueStatus::Accepted);
    EXPECT_TRUE(Ui().GetGroundBrush().isInUse);
    EXPECT_EQ(Ui().GetGroundBrush().radius, range.maximum);
}

TEST_F(UiServiceTest, AnotherGameForgetsWhatThePlayerHadInHand) {
    auto tank = AddTank();
    auto fish = tank->GetFish().Items()[0];
    // Fills both the last added fish and, below, the selection, so that the new game has two
    // things to forget.
    Ui().fish->Remember(fish);
    Ui().modes->TrySet(UiMode::Fish);
    Ui().fish->TrySelect(tank.Get(), fish);
    Begin(GameKind::Staged);
    EXPECT_FALSE(Ui().fish->Selected().Value() || Ui().fish->LastAdded().Value());
    EXPECT_EQ(Ui().modes->Get(), UiMode::StageTankHome) << "the first stage has begun";

    auto& part = Ui().GetGame()->GetKindPart();
    // The stage is selected and then activated, and the mode must follow to its home. The found
    // fish is offered after the switch to the main mode of the dive.
    auto dive = part.FindStage(StageKind::FirstDive);
    part.SelectStage(dive->GetKind(), false);
    dive->Activate();
    EXPECT_EQ(Ui().modes->Get(), UiMode::FirstDiveHome);
    Ui().modes->Set(UiMode::FirstDiveMain);
    // The test's own reference keeps the fish of the former game alive for this.
    EXPECT_EQ(Ui().TryQueueFoundFish(fish->ToSeed()), OfferStatus::Queued);
}

TEST_F(UiServiceTest, TheHomeTurnsIdleUnlessThePlayerKeepsTheButtons) {
    Ui().switches->keepsButtonsWhenIdle.Set(true);
    // 110 frames of 0.1 seconds make 11 seconds without input. The same wait is used twice, so
    // only the switch explains the different outcome.
    world.RunFrames(110, 0.1f);
    EXPECT_EQ(Ui().modes->Get(), UiMode::Home);
    Ui().switches->keepsButtonsWhenIdle.Set(false);
    world.RunFrames(110, 0.1f);
    EXPECT_EQ(Ui().modes->Get(), UiMode::Idle);
    // Stepping back from Idle counts as handled and returns to Home.
    EXPECT_TRUE(Ui().StepBack());
    EXPECT_EQ(Ui().modes->Get(), UiMode::Home);
}

}
}
