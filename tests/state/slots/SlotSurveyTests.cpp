/*
 * Puts files into the save slots, or plays and saves a game, and checks what a survey makes of
 * them: the state of each slot, the free and the latest slot, copies and archived summaries.
 * Survey runs a new survey at every call, so it sees what is on disk at that moment. The later
 * tests follow the player's pictures: AddPicture saves one for a tank's wall, and HasPicture looks
 * for it after the game is copied, left, sold or replaced. TearDown of the fixture compares the
 * errors reported with expectedErrors, so a test that provokes one must set that field.
 */
#include "core/texts/PlainText.h"
#include "records/naming/NamedItemField.h"
#include "state/slots/SlotFixture.h"
#include "state/slots/SlotSurvey.h"
#include "state/stages/StatePart.h"
#include "state/target/StageTarget.h"
#include "support/FakePictureServices.h"

using namespace game;
using namespace GameBytes;

namespace {

struct SlotSurveyTest : SlotFixture {
    SlotSurvey Survey() {
        SlotSurvey survey(run->services);
        survey.Run();
        return survey;
    }
    /// Returns the identity of a new wall background with a picture of the player's.
    TypedValue AddPicture(ITank& tank) {
        run->services.Register<ICaptureService>(New<FakeCapture>());
        auto link = run->FirstLink<WallBackgroundModule>([](auto& data) { return data.kind == WallBackgroundKind::Picture; });
        auto wall = New<WallBackground>(run->game, WallBackgroundSeed::Of(link, 0, MountClass{}));
        // The new wall replaces the tank's backgrounds, so a second call for the same tank would
        // leave only the second wall in it.
        tank.GetWallBackgrounds().ReplaceAll({wall});
        wall->PictureSlot()->CaptureAndSave({}, {0, 0, 8, 8}).ThrowIfFailed();
        return wall->GetIdentity();
    }
    /// Looks in the running game's slot.
    bool HasPicture(const TypedValue& owner) { return AssetSlotLoader(run->services, owner).Status().HasPicture(); }
};

TEST_F(SlotSurveyTest, SortsTheSlotsAndFindsTheFreeTheNewestAndTheLatest) {
    using enum SlotState;
    EXPECT_EQ(Survey().FindFreeSlot(), SaveSlot::Main);
    EXPECT_FALSE(Survey().GetSettingsTakeOver());

    // Slot 0 cannot be read, slots 1 and 4 hold older games, slot 2 holds a newer version, and
    // slot 5 has a folder where its file belongs, which must count as failed and not as empty.
    Put(SaveSlot{0}, ToBytes("garbage"));
    Put(SaveSlot{1}, Encoded(Game(3)));
    Put(SaveSlot{2}, Encoded(Version(17)));
    Put(SaveSlot{4}, Encoded(Game(9)));
    create_directories(FileOf(SaveSlot{5}));
    Survey().SelectLatestSlot();
    EXPECT_EQ(run->games->Settings().slot, SaveSlot{1});   // the first of two equal times
    // The settings come from the version 9 game in slot 4, although the version 3 game in slot 1
    // was just chosen as the latest.
    EXPECT_EQ(Survey().GetSettingsTakeOver().value().gameVersion, 9);
    EXPECT_TRUE(Survey().GetSettingsTakeOver().value().settings);

    run->Begin(GameKind::Staged, SaveSlot{6});
    run->game->GetKindPart().SelectStage(StageKind::SecondDive, false);
    run->Save();
    // Clears the choice, so that the check for slot 6 further down passes only if SelectLatestSlot
    // sets it.
    run->games->Settings().slot = SaveSlot::Main;
    auto survey = Survey();
    std::vector<SlotState> states;
    for (auto slot : AllSaveSlots) states.push_back(survey.StateOf(slot));
    EXPECT_EQ(states, (std::vector{Unreadable, Older, Newer, Empty, Older, Failed, Current, Empty, Empty, Empty}));
    const auto totals = survey.GetTotals();
    // Six slots are not empty. Two older games and the current one can be loaded; the unreadable,
    // newer and failed slots are the three problems.
    EXPECT_EQ(std::tuple(totals.nonEmpty, totals.loadable, totals.problems), std::tuple(6, 3, 3));
    // Version 17 in slot 2 does not count here, since the range covers the loadable games: 3, 9
    // and 16.
    EXPECT_EQ(std::pair(totals.minVersion, totals.maxVersion), std::pair(3, 16));
    EXPECT_EQ(survey.FindFreeSlot(), SaveSlot{3});
    survey.SelectLatestSlot();
    EXPECT_EQ(run->games->Settings().slot, SaveSlot{6});

    const auto summary = SlotSummary::Of(*survey.ResultOf(SaveSlot{6}).value);
    EXPECT_EQ(summary.stage, StageKind::SecondDive);
    EXPECT_EQ(summary.saveTime, run->game->GetClock().LastSeenTime());
    EXPECT_GT(summary.saveTime, summary.startTime);
    EXPECT_EQ(summary.identity, run->game->GetIdentifiedRecord().GetIdentity());
    // Two bytes are too few for a UUID, so the summary goes without an identity instead of
    // failing.
    EXPECT_FALSE(SlotSummary::Of({.identifiedRecord = {.identity = {1, 2}}}).identity);

    survey.ArchiveSummaries();
    const auto archive = run->games->Stores().MainStore().Path().ToDirectory(run->services);
    // The archive gets one file, named after the identity of the game in slot 6. The older games
    // add none, though they can be loaded.
    EXPECT_EQ(FileOps::ListFiles(archive), std::vector{archive / run->game->GetIdentifiedRecord().GetIdentity().ToString()});

    remove_all(archive);
    FileOps::WriteFile(archive, {}, 0).ThrowIfFailed();   // no folder any more
    // With a plain file in the folder's place nothing can be archived. That must end in one
    // reported error and not in an exception.
    Survey().ArchiveSummaries();
    expectedErrors = 1;
}

TEST_F(SlotSurveyTest, AClockThatWasAheadDoesNotDecideWhichGameIsTheLatest) {
    auto ahead = Game(16);
    // If these bytes were not in the game, find would return npos and replace would throw, so the
    // test cannot go on with an unchanged time.
    ahead.replace(ahead.find("\x91\xd7\x48"), 3, "\x91\xd7\x49");   // last seen in 2248
    Put(SaveSlot{1}, Encoded(ahead));
    Put(SaveSlot{4}, Encoded(Game(16)));
    Survey().SelectLatestSlot();
    EXPECT_EQ(run->games->Settings().slot, SaveSlot{1});   // its file is newer than the other game's time

    const auto now = std::filesystem::file_time_type::clock::now();
    // Once the file itself is dated 20 years back, it loses to the time saved in slot 4. Dated 20
    // years ahead, it is not believed either, so slot 4 wins again.
    for (auto years : {-20, 20}) {
        std::filesystem::last_write_time(FileOf(SaveSlot{1}), now + std::chrono::years(years));
        Survey().SelectLatestSlot();
        EXPECT_EQ(run->games->Settings().slot, SaveSlot{4}) << years;
    }
}

TEST_F(SlotSurveyTest, CopiesGoOnlyToFreeSlots) {
    Put(SaveSlot{1}, Encoded(Game(9)));
    Put(SaveSlot{2}, ToBytes("garbage"));
    // The running game takes Main. With slots 1 and 2 filled, that leaves 3 to 9 for copies.
    run->Begin(GameKind::Simulation, SaveSlot::Main);
    auto& settings = run->services.Resolve<IPlayerSettings>();
    settings.GetNamedItem(SaveSlot{1}).Name().SetText(TextFactory::FromPlainString("Reef"));

    SlotSurvey survey(run->services);
    EXPECT_FALSE(survey.CopySlot(SaveSlot{2}));
    // One survey makes all seven copies, so it has to count its own copies as taken slots.
    for (std::uint8_t slot = 3; slot <= 9; ++slot) EXPECT_EQ(survey.CopySlot(SaveSlot{1}).Value(), SaveSlot{slot});
    const auto last = Contents(FileOf(SaveSlot::Last));
    EXPECT_FALSE(survey.CopySlot(SaveSlot{1}));
    // A refused copy must not overwrite the last slot.
    EXPECT_EQ(Contents(FileOf(SaveSlot::Last)), last);
    EXPECT_EQ(settings.GetNamedItem(SaveSlot{3}).Name().GetText()->GetString(), "Reef (copy)");
    run->Save();
    EXPECT_FALSE(Survey().FindFreeSlot());

    run->Load(SaveSlot{3});
    EXPECT_EQ(run->game->GetTarget().Identity().GetText(), "Tank:2");
    EXPECT_EQ(run->Bred(5)->GetDisplayName(), "Spot");
    const auto identity = run->game->GetIdentifiedRecord().GetIdentity().ToBytes();
    EXPECT_NE(identity, ToBytes(GameBytes::Uuid));
    // A copy gets a new random identity. The top four bits of byte 7 hold the UUID version, 4, and
    // the top two bits of byte 8 the variant, binary 10. The version is in byte 7 and not 6
    // because the third group is stored low byte first.
    EXPECT_EQ(std::pair(identity[7] >> 4, identity[8] >> 6), std::pair(4, 2));
}

TEST_F(SlotSurveyTest, PicturesFollowACopyAndOnlyOrphansAreDeleted) {
    for (auto kind : {GameKind::Simulation, GameKind::Staged}) {
        const SaveSlot slot{kind == GameKind::Staged ? std::uint8_t(8) : std::uint8_t(7)};
        run->Begin(kind, slot);
        std::vector owners{AddPicture(*run->AddStockedTank())};
        // Selecting the tank stage fails in a simulation, so only the staged game adds a second
        // owner, the stage's own tank.
        if (auto& part = run->game->GetKindPart(); part.SelectStage(StageKind::Tank, false))
            owners.push_back(AddPicture(*TargetOf(*part.CurrentStage().Value())->GetTank()));
        // This tank is not added to the game, so nothing that is saved refers to its picture.
        const auto orphan = AddPicture(*run->EmptyTank());
        std::ignore = run->games->Stores().TankThumbnailStore(slot).Save(New<engine::Texture2D>(4, 4), "Tank_1");
        run->Save();

        // The list is built before the loop begins, so the copy is made before either slot is
        // loaded.
        for (auto loaded : {slot, Survey().CopySlot(slot).Value()}) {
            EXPECT_TRUE(run->games->Stores().TankThumbnailStore(loaded).Load("Tank_1").value);
            run->Load(loaded);
            for (auto& owner : owners) EXPECT_TRUE(HasPicture(owner));
            EXPECT_FALSE(HasPicture(orphan));
        }
    }
}

TEST_F(SlotSurveyTest, ATankKeepsItsPicturesWhenItIsLeftAndLosesThemWhenItIsSold) {
    run->Begin(GameKind::Simulation);
    auto tank = run->AddStockedTank();
    const auto wall = AddPicture(*tank);
    // Makes the tank the target and leaves it again. The picture must outlast that and go only
    // with the sale.
    ASSERT_TRUE(run->game->SetTarget(TargetRef::ForTank(tank), TargetNotice::Announce));
    ASSERT_TRUE(run->game->SelectDefaultTarget(TargetNotice::Announce));
    EXPECT_TRUE(HasPicture(wall));
    ASSERT_EQ(run->game->GetTankSet().Sell(tank), TankModule::RemoveResult::Done);
    EXPECT_FALSE(HasPicture(wall));
}

TEST_F(SlotSurveyTest, AGameThatIsSetAsideKeepsItsPictures) {
    run->Begin(GameKind::Simulation);
    const auto wall = AddPicture(*run->AddStockedTank());
    // Puts a game of a newer version in the slot, which the next start cannot load.
    Put(SaveSlot::Main, Encoded(Version(17)));
    // The first start meets the newer file, and the second one the game that the first start
    // saved. The picture belongs to neither of the loaded games and must still be there.
    for (int start = 0; start < 2; ++start) {
        Restart();
        run->Load();
        run->Save();
        EXPECT_TRUE(HasPicture(wall));
    }
}

}
