#include "api/kinds/FailureCode.h"
#include "state/operations/QueuedOperation.h"
#include "state/storage/GameStateSnapshot.h"
#include "state/support/ISupportService.h"
#include "support/FakeAppServices.h"
#include "support/ScreenTest.h"
#include "ui/dialogs/ColourPicker.h"
#include "ui/dialogs/Dialogs.h"
#include "ui/dialogs/MessageDialog.h"
#include "ui/dialogs/NoticeScreen.h"
#include "ui/dialogs/SupportDialogs.h"
#include "ui/dialogs/TaskProgressScreen.h"
#include "ui/panels/ClickCatcher.h"
#include <gmock/gmock.h>

using namespace engine;

namespace game {
namespace {

Text Plain(const char* text) { return New<PlainText>(text); }

struct DialogTest : ScreenTest {
    Ref<Dialogs> owned = New<Dialogs>(services);
    Dialogs& dialogs = *owned;
    std::string answers;
    Action Answer(char letter) {
        return [this, letter] { answers += letter; };
    }
};

TEST_F(DialogTest, EachQuestionGetsOneAnswerInWhateverWayItEnds) {
    struct Way {
        const char* name;
        std::function<void()> end;
    };
    const Way ways[] = {{"yes", [&] { Press("Yes"); }},
                        {"no", [&] { Press("No"); }},
                        {"Escape", [&] { screens->CloseTopmost(); }},
                        {"another game", [&] { screens->CloseAll(); }}};
    struct Case {
        const char* name;
        std::function<void()> ask;
        std::array<const char*, 4> answers;
    };
    const Case cases[] = {
        {"confirmation", [&] { dialogs.AskConfirmation(Plain("Sell it?"), Answer('y'), Answer('n')); }, {"y", "n", "n", "n"}},
        {"without a second action", [&] { dialogs.AskConfirmation(Plain("Sell it?"), Answer('y')); }, {"y", "", "", ""}},
        {"own way out",
         [&] { dialogs.Ask({.text = Plain("Go?"), .first = Answer('y'), .second = Answer('n'), .dismissed = Answer('c')}); },
         {"y", "n", "c", "c"}},
    };
    for (auto& question : cases)
        for (std::size_t i = 0; i < std::size(ways); ++i) {
            answers.clear();
            question.ask();
            WaitForPanels();
            ways[i].end();
            WaitForPanels();
            EXPECT_EQ(answers, question.answers[i]) << question.name << ": " << ways[i].name;
            EXPECT_EQ(screens->OpenScreenCount(), 0);
            EXPECT_EQ(canvas->GetTransform().ChildCount(), 0) << "the dialog is gone";
        }
}

TEST_F(DialogTest, TheLastQuestionSwapsItsButtons) {
    dialogs.AskTwice(Plain("Begin again?"), "Game.OverwriteWarning", Answer('y'), Answer('n'));
    WaitForPanels();
    Press("Yes");
    WaitForPanels();
    EXPECT_EQ(answers, "");
    EXPECT_TRUE(IsShown("Your current game will be lost. Are you sure?"));
    Press("Yes");
    EXPECT_EQ(answers, "y");
}

TEST_F(DialogTest, ReturnClosesAMessageAndAnswersNoQuestion) {
    dialogs.AskConfirmation(Plain("Sell everything?"), Answer('y'), Answer('n'));
    dialogs.ShowMessage(Plain("Hello."), Answer('m'));
    WaitForPanels();
    Type(KeyCode::Return);
    WaitForPanels();
    Type(KeyCode::Return);
    WaitForPanels();
    EXPECT_EQ(answers, "m");
    EXPECT_EQ(screens->OpenScreenCount(), 1);
}

TEST_F(DialogTest, ToldAndAskedAreOnlyThoseWhoWantIt) {
    dialogs.ShowOutcome({}, Plain("It failed."));
    dialogs.ShowNotice({}, Plain("Done."), 1);
    dialogs.ConfirmRemoval({}, Plain("Remove it?"), Amount(), Answer('r'));
    EXPECT_EQ(answers, "r");
    EXPECT_TRUE(screens->OpenScreens().empty());
    dialogs.ShowOutcome({.reportFailures = true}, Plain("It failed."));
    EXPECT_TRUE(IsShown("It failed.") && IsShown("Sorry"));
}

TEST_F(DialogTest, FailuresAreExplained) {
    dialogs.ShowErrorKind(ErrorKind::Programming);
    auto failure = Outcome::FromMessage("The file is empty.", ToStatus(FailureCode::Tank));
    dialogs.ShowRefusal({}, failure);
    EXPECT_TRUE(screens->OpenScreens().empty());
    dialogs.ShowErrorKind(ErrorKind::DiskFull);
    EXPECT_TRUE(IsShown("The disk is full. Make some room and try again."));
    dialogs.ShowRefusal({.reportFailures = true}, failure);
    EXPECT_TRUE(IsShown("That didn’t work. Please try again."));
}

struct FakeSupport final : ISupportService {
    explicit FakeSupport(ServiceContainer& context) : context(context) {}
    std::string ReportText() const override { return "A1"; }
    Ref<AsyncResult<SaveResult>> PrepareReport() override {
        auto result = New<AsyncResult<SaveResult>>(context);
        result->Complete({.code = answer});
        return result;
    }
    Ref<AsyncResult<LoadResult<GameStateSnapshot>>> FetchState() override { return {}; }

    ServiceContainer& context;
    SaveStatus answer = SaveStatus::Cancelled;
};

TEST_F(DialogTest, AReportCanBeSentAgainUntilItArrives) {
    auto support = New<FakeSupport>(services);
    services.Register<ISupportService>(support);
    services.Register<IAppServices>(New<FakeAppServices>(""));
    auto reports = New<SupportDialogs>(services, dialogs);
    reports->OfferReport();
    WaitForPanels();
    Press("OK");
    WaitForPanels();
    EXPECT_EQ(screens->OpenScreenCount(), 1) << "cancelled";
    support->answer = SaveStatus::Saved;
    Press("OK");
    WaitForPanels();
    EXPECT_EQ(screens->OpenScreenCount(), 0);
}

TEST_F(DialogTest, OnlyTheProgressOfALoadingTankCoversTheSceneAtOnce) {
    auto ignore = [](IQueuedOperation&) {};
    for (auto kind : {OperationKind::Plain, OperationKind::WithTip}) {
        auto operation = New<QueuedOperation>(services, OperationSetup{.kind = kind, .run = ignore, .done = ignore});
        auto screen = screens->Open(New<TaskProgressRequest>(services, *operation));
        auto group = screen->GetGameObject().GetComponent<CanvasGroup>();
        EXPECT_EQ(group->alpha == 1, kind == OperationKind::WithTip);
        RunFor(0.2f);
        EXPECT_EQ(group->alpha, 1) << "it takes longer";
    }
}

TEST_F(DialogTest, NoticesFollowOneAnotherUntilAllAreClosed) {
    for (auto text : {"one", "two", "three"}) dialogs.ShowNotice({.showNotices = true}, Plain(text), 0.5f);
    for (auto text : {"one", "two", "three"}) {
        EXPECT_TRUE(IsShown(text)) << text;
        EXPECT_EQ(screens->OpenScreens().size(), 1u);
        EXPECT_EQ(screens->OpenScreenCount(), 0) << "a notice covers nothing";
        RunFor(0.53f);
    }
    WaitForPanels();
    EXPECT_TRUE(screens->OpenScreens().empty());

    for (auto text : {"four", "five"}) dialogs.ShowNotice({.showNotices = true}, Plain(text), 0.5f);
    screens->CloseAll();
    RunFor(1);
    EXPECT_EQ(canvas->GetTransform().ChildCount(), 0) << "the next game doesn't hear of it";
}

TEST_F(DialogTest, ANoticeTakesNoClickWhileItAppears) {
    int clicks = 0;
    auto below = ClickCatcher::AddTo(AddImage("Panel", {200, 100}).GetTransform(), [&] { ++clicks; });
    Run();
    dialogs.ShowNotice({.showNotices = true}, Plain("Done."), 1);
    Click(below->GetGameObject());
    EXPECT_EQ(clicks, 1);
}

TEST_F(DialogTest, TheFirstClickAfterABusyMomentCounts) {
    int clicks = 0;
    auto below = ClickCatcher::AddTo(AddImage("Panel", {200, 100}).GetTransform(), [&] { ++clicks; });
    auto ignore = [](IQueuedOperation&) {};
    auto operation = New<QueuedOperation>(services, OperationSetup{.kind = OperationKind::Plain, .run = ignore, .done = ignore});
    auto progress = screens->Open(New<TaskProgressRequest>(services, *operation));
    Click(below->GetGameObject());
    progress->Close();
    RunFor(Style::PanelTime + 0.1f);
    EXPECT_EQ(clicks, 0) << "it was covered";
    PrefabTest::Press();
    Release();
    EXPECT_EQ(clicks, 1);
}

TEST_F(DialogTest, OnlyAllowedColoursAreChosen) {
    auto request = New<ColourPickerRequest>(services);
    request->startColour = {10, 200, 30, 255};
    request->rules = {.normalize =
                          [](Color32 colour) {
                              return Color32{colour.r, 0, 0, 255};
                          },
                      .isAllowed = [](Color32 colour) { return colour.g == 0; },
                      .lock = ColourLock::Saturation};
    std::vector<Color32> chosen;
    request->chosen = [&](Color32 colour) { chosen.push_back(colour); };
    auto screen = screens->OpenAs<ColourPickerScreen>(request);
    WaitForPanels();
    EXPECT_FALSE(screen->pickerView->rows[1]->IsActiveSelf());
    screen->pickerView->picker->SetCurrentColor(Color(0, 1, 0));
    Press("OK");
    EXPECT_EQ(chosen, std::vector({Color32{0, 0, 0, 255}}));
}

TEST_F(DialogTest, WhiteAndBlackTakeAHue) {
    for (auto start : {Color32{255, 255, 255, 255}, Color32{0, 0, 0, 255}}) {
        auto request = New<ColourPickerRequest>(services);
        request->startColour = start;
        auto chosen = start;
        request->chosen = [&](Color32 colour) { chosen = colour; };
        auto screen = screens->OpenAs<ColourPickerScreen>(request);
        EXPECT_EQ(screen->pickerView->tracks[1]->GetPixels32().back(), (Color32{start.r, 0, 0, 255}))
            << "red can be seen on white's slider";
        WaitForPanels();
        Click(screen->pickerView->rows[0]->GetComponentInChildren<Slider>()->GetGameObject());
        Press("OK");
        EXPECT_GT(chosen.b - chosen.r, 200) << "the middle of all hues is cyan";
    }
}

TEST_F(DialogTest, AHundredScreensLeaveNothingBehind) {
    for (int i = 0; i < 100; ++i) {
        dialogs.ShowMessage(Plain("Hello."));
        Run(i % 3);   // some are closed while they still appear
        screens->CloseAll();
    }
    WaitForPanels();
    EXPECT_EQ(canvas->GetTransform().ChildCount(), 0);
    EXPECT_TRUE(FindObjectsOfType<ScreenView>(true).empty());
    EXPECT_FALSE(services.Resolve<ITextService>().LanguageChanged().HasHandlers());
}

}
}
