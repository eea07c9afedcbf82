/*
 * Checks the parts of the Steam service that don't need a second player: requests without Steam,
 * start-up, achievements, screenshots and the two stored formats. The tests raise the client's
 * events by hand or set its fields, then compare the answers with the calls it has logged. Most of
 * them first run the scheduler, or let `Await` drive the manager, so that waiting work gets done.
 */
#include "SteamFixture.h"
#include "records/catalogue/SkipWatch.h"
#include "state/IdentifiedRecord.h"
#include "state/progress/GameProgress.h"
#include "support/StoredBytes.h"

namespace game {

using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;

TEST_F(SteamTest, WithoutSteamEveryRequestSaysSoAndNothingIsCalled) {
    ann.manager->OnDestroy();
    ann.scheduler->RunAll();
    auto& steam = *ann.steam;
    const DialogOptions loud{.reportFailures = true};
    // Screenshots are off at first, and the request would then be answered with `SwitchedOff`.
    steam.Screenshots().IsEnabled().Set(true);

    EXPECT_EQ(ann.Await(steam.Refresh(loud)), QueryCode::SteamUnavailable);
    EXPECT_EQ(ann.Publish({.tank = ann.EmptyTank(), .dialogs = loud}).code, WorkshopSubmitCode::SteamUnavailable);
    EXPECT_EQ(ann.Await(steam.GetSubscriptions().UnsubscribeAsync(1)), UnsubscribeCode::SteamUnavailable);
    EXPECT_EQ(ann.Await(steam.Screenshots().AddScreenshotAsync("tank.png", 4, 4)), WorkshopActionCode::SteamUnavailable);
    steam.OpenWorkshopPage(loud);
    steam.OpenWorkshopPage({});
    steam.TrackPlaytime(1);
    EXPECT_FALSE(steam.Stats().ResetAllStats());

    // The three messages belong to the refresh, the upload and the first page request, which were
    // made with `loud`. The page request with default options stays silent. The one logged call
    // comes from destroying the manager.
    EXPECT_THAT(ann.ui->messages, testing::AllOf(testing::SizeIs(3), Each(HasSubstr("Steam isn’t available"))));
    EXPECT_THAT(ann.client->calls, ElementsAre("Shutdown"));
}

TEST_F(SteamTest, AClientThatCannotStartIsLoggedAndNeverShutDown) {
    auto client = New<MemorySteam>(workshop, 2);
    // A client whose `Init` was refused must not be shut down, so its log stays empty even after
    // the manager is destroyed.
    client->refusedCall = "Init";
    auto manager = Add<SteamManager>(client);
    EXPECT_FALSE(manager->IsInitialized());
    engine::Object::DestroyImmediate(manager);
    EXPECT_THAT(client->calls, ElementsAre());
    EXPECT_EQ(world.log.Count(engine::LogKind::Error), 1);
}

TEST_F(SteamTest, AFullGroupOfMilestonesUnlocksItsAchievementOnce) {
    auto& client = *ann.client;
    client.achievements = {{"COLOURS", false}, {"DRESSING", false}};
    ann.scheduler->RunAll();
    client.statsReceived.Raise(SteamPlayer::AppId, SteamResult::Ok);
    auto storesAfterRecolouring = [&](const Bytes& slots) {
        // Records the edit first and then signals the progress, which is what leads to the check
        // of the milestones. The result is the total number of stores so far.
        ann.game->GetTally().OnColourSlotsEdited(slots, slots, AmountSlots(Amount::Zero));
        ann.game->GetIdentifiedRecord().GetProgress().OnSignal();
        return std::ranges::count(client.calls, "StoreStats");
    };
    // Slot 0 alone unlocks nothing, while slots 0 to 5 together unlock one achievement. Repeating
    // the same edit stores nothing more, and the other achievement stays locked.
    EXPECT_EQ(storesAfterRecolouring({0}), 0);
    EXPECT_EQ(storesAfterRecolouring({0, 1, 2, 3, 4, 5}), 1);
    EXPECT_EQ(storesAfterRecolouring({0, 1, 2, 3, 4, 5}), 1);
    EXPECT_EQ(client.achievements, (std::map<std::string, bool>{{"COLOURS", true}, {"DRESSING", false}}));
}

TEST_F(SteamTest, ANewAchievementIsStoredAtOnceAndAnythingElseRarely) {
    auto& client = *ann.client;
    client.achievements = {{"Breeder", false}};
    const std::string names[] = {"Unheard", "Breeder"};
    // Runs frames up to the given time, asks for the same unlock again and returns the total
    // number of stores. Asking for a time already reached runs no frame.
    auto storesAt = [&](float seconds) {
        while (engine::Time::Now() < seconds) world.RunFrame(0.25f);
        ann.steam->UnlockAchievements(names);
        return std::ranges::count(client.calls, "StoreStats");
    };
    ann.scheduler->RunAll();
    // An answer for another app id must not count, so the unlock request stores nothing.
    client.statsReceived.Raise(SteamPlayer::AppId + 1, SteamResult::Ok);
    EXPECT_EQ(storesAt(1), 0) << "another game's statistics";

    client.statsReceived.Raise(SteamPlayer::AppId, SteamResult::Fail);
    client.statsReceived.Raise(SteamPlayer::AppId, SteamResult::Timeout);   // doesn't take them away again
    // The achievement is already unlocked from here on, so the stores at 14 seconds and later at
    // 501 have nothing new to send.
    client.achievements["Breeder"] = true;
    EXPECT_EQ(storesAt(3), 0);
    EXPECT_EQ(storesAt(14), 1);
    EXPECT_EQ(storesAt(200), 1);
    client.achievements["Breeder"] = false;
    // The achievement was locked again, so this is a new unlock and is stored without any delay.
    // The next store without news isn't made 299 seconds later, at 499, but is made 301 seconds
    // later, at 501.
    EXPECT_EQ(storesAt(200), 2);
    EXPECT_EQ(storesAt(499), 2);
    EXPECT_EQ(storesAt(501), 3);
    EXPECT_THAT(client.achievements, ElementsAre(testing::Pair("Breeder", true)));
}

TEST_F(SteamTest, AScreenshotIsAnsweredEvenWhenItsNoticeComesFirst) {
    auto& screenshots = ann.steam->Screenshots();
    auto add = [&] { return screenshots.AddScreenshotAsync("tank.png", 4, 4); };
    // This request ends before the client is asked, so it takes no handle and the next screenshot
    // gets handle 1.
    EXPECT_EQ(ann.Await(add()), WorkshopActionCode::SwitchedOff);
    screenshots.IsEnabled().Set(true);

    // Handle 1 will belong to `early`, which hasn't been requested yet, so the notice must be kept
    // until then. Handle 2 belongs to `failing`, whose notice comes after its request.
    ann.client->screenshotReady.Raise(ScreenshotHandle(1), SteamResult::Ok);
    auto early = add();
    auto failing = add();
    ann.client->screenshotReady.Raise(ScreenshotHandle(2), SteamResult::IoFailure);
    ann.scheduler->RunAll();
    EXPECT_EQ(ann.Await(early), WorkshopActionCode::Added);
    EXPECT_EQ(ann.Await(failing), WorkshopActionCode::IoFailure);
    ann.client->refusedCall = "AddScreenshot";
    EXPECT_EQ(ann.Await(add()), WorkshopActionCode::Refused);
}

TEST_F(SteamTest, TheSavedStateOfEveryVersionReplacesThatOfTheGameBefore) {
    const auto linked = BytesOf("\1\1"
                                "\1\0\0\0\6Tank:a"
                                "\1\0\0\0\x2A\0\0\0\0\0\0\0");
    // Two names for a single item: the surplus name is dropped, and the state is saved again as
    // `linked`.
    const auto nameTooMany = BytesOf("\1\1"
                                     "\2\0\0\0\6Tank:a\6Tank:b"
                                     "\1\0\0\0\x2A\0\0\0\0\0\0\0");
    const auto reset = BytesOf("\1\0"
                               "\0\0\0\0"
                               "\0\0\0\0");
    struct Case {
        Bytes stored, savedAgain;
        int reports = 0;
    };
    const Case cases[] = {{linked, linked},
                          {nameTooMany, linked},
                          {{0, 1},
                           BytesOf("\1\1"
                                   "\0\0\0\0"
                                   "\0\0\0\0")},
                          {{}, reset},
                          {{2, 1}, reset},
                          {Bytes(linked.begin(), linked.end() - 1), reset, 1}};
    for (auto& [stored, savedAgain, reports] : cases) {
        // Starts each case from a state with a link, so anything that the second restore fails to
        // replace shows up in the export.
        ann.steam->RestoreState(linked);
        const SkipWatch watch;
        ann.steam->RestoreState(stored);
        // A skip is expected for data that is present but can't be used, as in the last two cases.
        // Empty data also gives the reset state, but counts as a normal start.
        EXPECT_EQ(watch.SawSkip(), !stored.empty() && savedAgain == reset);
        EXPECT_EQ(ann.steam->ExportState(), savedAgain);
        // The count isn't reset between cases, so the one case that reports an error has to stay
        // last.
        EXPECT_EQ(ann.services.errors->reports, reports);
    }
}

TEST_F(SteamTest, AnOriginIsWrittenAsVersionZeroAndReadInAny) {
    const WorkshopItemOrigin origin{1, 0x0102, 7};
    auto bytes = BytesOf("\0\0"
                         "\1"
                         "\2\1\0\0\0\0\0\0"
                         "\7\0\0\0\0\0\0\0");
    EXPECT_EQ(WriteToBytes(ann.services, origin), bytes);
    // Unlike the clock's state, an origin is read whatever version it claims, and its fields come
    // out unchanged.
    bytes[0] = 99;
    EXPECT_EQ(ReadFromBytes<WorkshopItemOrigin>(ann.services, bytes, 0), origin);
}

}
