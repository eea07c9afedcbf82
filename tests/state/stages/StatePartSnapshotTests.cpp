/*
 * Checks how the staged part of a game is saved and restored. Save captures a snapshot as bytes,
 * Read turns bytes back into a snapshot, and LoadIntoNewGame restores it into a new game that uses
 * the same services, content and clock. Many tests compare bytes before and after such a round
 * trip, so anything lost or made anew on the way shows up as a difference. The others cover older
 * data, unknown records and slots that give nothing, where the game must still load and save.
 */
#include "StageFixture.h"
#include "modules/dives/DiveSiteRef.h"
#include "support/StoredBytes.h"

using namespace game;

namespace {

struct StatePartSnapshotTest : StageFixture {
    Bytes Save() { return WriteToBytes(services, *Part().CreateSnapshot()); }
    StatePartSnapshot Read(const Bytes& bytes) { return ReadFromBytes<StatePartSnapshot>(services, bytes, SaveVersion); }
    void LoadIntoNewGame(const StatePartSnapshot& saved) {
        BeginGame();
        Part().RestoreFrom(saved);
    }
};

// Lets a test put bytes of its own around a part that was written by the program, such as the tank
// below.
Bytes Joined(std::initializer_list<Bytes> pieces) {
    Bytes all;
    for (auto& piece : pieces) all.insert(all.end(), piece.begin(), piece.end());
    return all;
}

TEST_F(StatePartSnapshotTest, StoredBytes) {
    // The tank's bytes are captured and not spelled out, so this test does not depend on their
    // layout.
    const auto tank = WriteToBytes(services, TankSnapshot::Capture(*EmptyTank()));
    // clang-format off
    const auto bytes = Joined({
        BytesOf("\x03\0\0\0" "\0\0\0\0" "\x01\0\0\0" "\x01" "\x01\0\0\0" "\x09" "Species:3"),   // current stage, tanks, sites, species
        BytesOf("\x04\0\0\0" "\x01\0\0\0" "\x03\0\0\0" "\x02\0\0\0" "\x07\0\0\0"),              // the stages' codes
        BytesOf("\x01\0\0\0" "\0\0\0\0\0\0\0\0" "\0\0\0\0\0\0\0\0" "\0\0\0\0\0\0\0\0"), tank, BytesOf("\0\0\x80\x3E"),
        BytesOf("\x02\0\0\0" "\0\0\0\0\0\0\0\x80" "\0\0\0\0\0\0\0\0" "\0\0\0\0\0\0\0\0" "\x01"),
        BytesOf("\x03\0\0\0" "\0\0\x7C\x8B\x4D\x8E\xD7\x08" "\x01\0\x7C\x8B\x4D\x8E\xD7\x08" "\x02\0\x7C\x8B\x4D\x8E\xD7\x08"),
        BytesOf("\0" "\x04" "Cove" "\x0A" "DiveSite:7" "\x0F" "DiveSiteModel:3" "\0\0\0\0" "\x02"),
        BytesOf("\x09\0\0\0" "\0\0\0\0\0\0\0\0" "\0\0\0\0\0\0\0\0" "\0\0\0\0\0\0\0\0")});       // of an unknown kind
    // clang-format on
    const auto saved = Read(bytes);
    // The snapshot itself keeps the stage of an unknown kind, so writing it again loses nothing.
    EXPECT_EQ(WriteToBytes(services, saved), bytes);

    LoadIntoNewGame(saved);
    EXPECT_EQ(TankStageOfGame()->Progress().Value(), 0.25f);
    EXPECT_FLOAT_EQ(TankStageOfGame()->GetTank()->Shape().Litres(), 100);
    EXPECT_FALSE(TankStageOfGame()->IsStarted());
    EXPECT_FALSE(DiveStageOfGame()->IsStarted()) << "the earliest date stands for none, also as a local time";
    auto current = DiveStageOfGame(StageKind::SecondDive);
    EXPECT_EQ(Part().CurrentStage().Value(), current);
    EXPECT_EQ(current->GetRecord()->Name().GetText()->GetString(), "Cove");
    // The three saved times lie one tick apart, so mixing up two of them would be noticed.
    EXPECT_EQ(current->StartTime(), clock->now);
    EXPECT_EQ(current->LastActive(), clock->now + Timestamp::duration(1));
    EXPECT_EQ(current->FinishTime(), clock->now + Timestamp::duration(2));
    EXPECT_EQ(Part().Species().ToTexts(), std::vector<std::string>{"Species:3"});

    std::vector<int> codes;
    const auto again = Part().CreateSnapshot();
    for (auto& stage : again->stages) codes.push_back(int(stage.code));
    // The fourth saved stage has no counterpart in the game. Restoring drops it without an error,
    // and a new snapshot holds the other three in the same order.
    EXPECT_EQ(codes, (std::vector{1, 3, 2}));
    EXPECT_EQ(Errors(), 0);
}

TEST_F(StatePartSnapshotTest, APlayedGameSavesTheSameAfterLoadingWithoutAskingForItsSlots) {
    Part().Tanks().Add(TankModel::Create(game, StockedConfig()));
    Part().DiveSites().Add(DiveSiteRef::At(FirstLink<DiveSiteModule>())->CreateRecord(game));
    Part().Species().Add(FirstLink<FishModule>());
    Part().SelectStage(StageKind::FirstDive, false);
    // Lets time pass, so that the finish differs from the start in the saved bytes.
    AnHourLater();
    DiveStageOfGame()->Complete();
    Part().SelectStage(StageKind::Tank, false);
    auto tank = TankStageOfGame()->GetTank();
    // The first seed of the slot carries the tag "#0", by which the fish is recognized after
    // loading.
    tank->GetFish().AddUnchecked(New<Fish>(game, TankStageOfGame()->GetSlot()->GetFishSeeds()[0], tank->Shape()));
    // A score of 0.5 gives the stage some progress to save without finishing it.
    content->score = 0.5f;
    TankStageOfGame()->Complete();
    const auto bytes = Save();

    // A time taken from the clock while loading would now differ from the saved one and change the
    // bytes.
    AnHourLater();
    // Earlier steps have used the slots, so the count starts again just before loading. It must
    // stay at zero through the save that follows as well: a saved tank or site makes its slot
    // unnecessary.
    content->requests = 0;
    LoadIntoNewGame(Read(bytes));
    EXPECT_EQ(Save(), bytes);
    EXPECT_EQ(Part().CurrentStage().Value()->GetKind(), StageKind::Tank);
    EXPECT_EQ(TankStageOfGame()->GetTank()->GetFish().Tags(), std::vector<std::string>{"#0"});
    EXPECT_EQ(content->requests, 0);
    EXPECT_EQ(Errors(), 0);
}

TEST_F(StatePartSnapshotTest, WhatADiverHasFoundStandsBehindWhatEarlierGamesSaved) {
    Part().SelectStage(StageKind::FirstDive, false);
    // Nothing has been found yet, so these bytes end without a block of findings, like those of
    // earlier games.
    const auto earlier = Save();
    DiveStageOfGame()->Goal().ReportObserved({.species = {IdentityKind::Species, "3"}, .size = 0.5f, .variant = 2});
    DiveStageOfGame(StageKind::SecondDive)->Goal().ReportScans({.scanned = {3}, .total = 5});
    const auto bytes = Save();
    // The block begins with its own version, here 2, which is separate from the version of the
    // save.
    const Bytes goals = BytesOf("\x02"
                                "\0\0\0\0"
                                "\0\0\0\0"
                                "\0\0\0\0"
                                "\x01\0\0\0"
                                "\x09"
                                "Species:3"
                                "\0\0\0\x3F"
                                "\x02\0\0\0"
                                "\0\0\0\0"
                                "\0\0\0\0"
                                "\0\0\0\0"
                                "\x01\0\0\0"
                                "\x03\0\0\0"
                                "\x05\0\0\0");
    // The findings follow at the very end and leave the bytes before them as they were. Putting
    // them elsewhere would break the reading of earlier saves.
    EXPECT_EQ(bytes, Joined({earlier, goals}));

    LoadIntoNewGame(Read(bytes));
    EXPECT_EQ(Save(), bytes);
    EXPECT_TRUE(DiveStageOfGame()->Goal().HasObserved({IdentityKind::Species, "3"}));
    EXPECT_EQ(DiveStageOfGame(StageKind::SecondDive)->Goal().Scans(), (ScanRecord{{3}, 5}));

    LoadIntoNewGame(Read(earlier));
    // Without the block the stages load as before, with nothing observed.
    EXPECT_TRUE(DiveStageOfGame()->IsStarted());
    EXPECT_FALSE(DiveStageOfGame()->IsFinished());
    EXPECT_TRUE(DiveStageOfGame()->Goal().Observed().empty());

    // the first version counted the scanned things instead of listing them
    const Bytes counted = BytesOf("\x01"
                                  "\0\0\0\0"
                                  "\0\0\0\0"
                                  "\0\0\0\0"
                                  "\0\0\0\0"
                                  "\0\0\0\0"
                                  "\0\0\0\0"
                                  "\0\0\0\0"
                                  "\x02\0\0\0"
                                  "\x05\0\0\0");
    LoadIntoNewGame(Read(Joined({earlier, counted})));
    // A count does not tell which things were scanned, so the first ones are assumed: 2 of 5
    // becomes the indexes 0 and 1.
    EXPECT_EQ(DiveStageOfGame(StageKind::SecondDive)->Goal().Scans(), (ScanRecord{{0, 1}, 5}));
    // A block of a later version is refused while reading and not skipped, which would silently
    // lose the findings.
    EXPECT_THROW(Read(Joined({earlier, BytesOf("\x03")})), UnsupportedVersionException);
}

TEST_F(StatePartSnapshotTest, AStageWithoutItsTankOrSiteCannotBeEnteredAndTheGameStillSaves) {
    for (auto slots : {Slots::Missing, Slots::Unknown, Slots::Throwing}) {
        SCOPED_TRACE(int(slots));
        // Set before the new game begins, so that its stages do not meet the working slots first.
        content->slots = slots;
        // This score would finish the tank stage if it had a tank, so Complete below must check
        // for one.
        content->score = 1;
        content->requests = 0;
        BeginGame();
        for (auto kind : {StageKind::Tank, StageKind::FirstDive}) {
            EXPECT_FALSE(Part().SelectStage(kind, true));
            EXPECT_FALSE(Part().FindStage(kind)->IsStarted());
            EXPECT_FALSE(Part().FindStage(kind)->Activate());
            Part().FindStage(kind)->Reset();
        }
        TankStageOfGame()->Complete();
        EXPECT_FALSE(TankStageOfGame()->IsFinished());
        // The second dive does not go through Provide, so it still works and can be saved as the
        // current stage.
        EXPECT_TRUE(Part().SelectStage(StageKind::SecondDive, false));
        const auto saved = Read(Save());
        // The tank and the first site are requested once each, though they are needed several
        // times and again by Save. A missing, unknown or failed result is therefore remembered
        // too.
        EXPECT_EQ(content->requests, 2);

        content->slots = Slots::Present;
        // The save holds no tank or first site, so the new game takes them from its slots, which
        // work again.
        LoadIntoNewGame(saved);
        EXPECT_EQ(Part().CurrentStage().Value()->GetKind(), StageKind::SecondDive);
        EXPECT_TRUE(Part().SelectStage(StageKind::Tank, false));
        EXPECT_TRUE(Part().SelectStage(StageKind::FirstDive, false));
    }
    // Missing and unknown entries are not reported; only the turn with Throwing adds errors.
    EXPECT_EQ(Errors(), 2) << "one for each slot that threw";
}

TEST_F(StatePartSnapshotTest, AnUnknownSavedTankOrSiteIsReportedAndTheSlotStepsIn) {
    Part().SelectStage(StageKind::Tank, false);
    // The round trip gives a snapshot of its own, which can be changed without touching the game.
    auto saved = Read(Save());
    saved.stages[0].tank.source = {IdentityKind::TankModel, "gone"};
    saved.stages[1].diveSite.site->source = {IdentityKind::DiveSiteModel, "gone"};

    LoadIntoNewGame(saved);
    // One error for the tank and one for the first dive's site. The stages then fall back on their
    // slots, so the tank stage stays current.
    EXPECT_EQ(Errors(), 2);
    EXPECT_EQ(Part().CurrentStage().Value()->GetKind(), StageKind::Tank);
    EXPECT_TRUE(DiveStageOfGame()->CanEnter());

    content->slots = Slots::Missing;
    LoadIntoNewGame(saved);
    // With neither a usable saved tank nor a slot, the saved current stage cannot be entered, and
    // the game goes back to None.
    EXPECT_EQ(Part().CurrentStage().Value()->GetKind(), StageKind::None);
}

TEST_F(StatePartSnapshotTest, WhatCanBeWrittenCanBeRead) {
    // Fills the list exactly to the reader's limit. One entry more must already fail when writing,
    // or the player would get a save that cannot be loaded.
    StatePartSnapshot saved{.species = std::vector<std::string>(services.Resolve<IReadSettings>().MaxPartEntries())};
    EXPECT_EQ(Read(WriteToBytes(services, saved)), saved);
    saved.species.emplace_back();
    EXPECT_THROW(WriteToBytes(services, saved), DataFormatException);
}

}
