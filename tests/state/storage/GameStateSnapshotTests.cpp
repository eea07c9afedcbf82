/*
 * Checks how saved games of the format versions 0 to 16 are read, written again and refused, with
 * bytes spelled out by GameBytes. The earlier tests turn bytes into snapshots and back through
 * Read, Written and Reread. The later ones load and save a running game through a slot. Writing
 * uses the current format, so an old game must come back as version 16.
 */
#include "core/texts/PlainText.h"
#include "modules/fish/SpeciesSet.h"
#include "state/slots/SlotFixture.h"
#include "state/stages/StatePart.h"
#include "state/storage/GameSummary.h"

using namespace game;
using namespace GameBytes;

namespace {

struct GameStateSnapshotTest : SlotFixture {
    template <class T = GameStateSnapshot> T Read(const std::string& bytes) { return ReadFromBytes<T>(run->services, ToBytes(bytes), 0); }
    Bytes Written(const auto& snapshot) { return WriteToBytes(run->services, snapshot); }
    template <class T> T Reread(const T& snapshot) { return ReadFromBytes<T>(run->services, Written(snapshot), 0); }
};

TEST_F(GameStateSnapshotTest, ReadsTheIdentifiedRecordOfEveryVersion) {
    using enum SavedStateId;
    // Indexed by version. Record cuts nine setting bytes to 3 for version 0, to 4 for versions 1
    // and 2, and keeps 9 for 3 to 5; version 6 has none and leaves the loop before the lookup.
    const std::size_t choiceCounts[]{3, 4, 4, 9, 9, 9};
    for (int version = 0; version <= 6; ++version) {
        SCOPED_TRACE(version);
        const auto record = Read<IdentifiedRecordSnapshot>(Record(version));
        // The sum is stored low byte first: 2 + 1 * 256 = 258.
        EXPECT_EQ(std::tuple(record.saveCount, record.mark, record.accumulated), std::tuple(7, 3, 258));
        // The first three groups are stored with their bytes reversed, so 33 22 11 00 reads as
        // 00112233; the last eight bytes keep their order.
        EXPECT_EQ(game::Uuid::FromBytes(record.identity).ToString(), "00112233-4455-4677-8899-aabbccddeeff");
        std::string letters;
        // Each listed state ends in its own letter, so one that is read a place too early or late
        // changes the string. The empty state is not listed, as back() needs at least one byte.
        for (auto id : {Identities, Quotas, Journal, Counters, Countdowns, Steam, Ui, Preserved}) letters += char(record.states[id].back());
        EXPECT_EQ(letters, "IQJCDSUP");
        EXPECT_EQ(record.nameTexts, version >= 2 ? std::vector{"Spot"s} : std::vector<std::string>());
        EXPECT_EQ(record.levelValues.size(), version >= 4 ? 1u : 0u);
        ASSERT_EQ(record.oldSettings.has_value(), version < 6);
        if (version == 6) continue;
        EXPECT_EQ(record.oldSettings->folder, StoragePath(StorageRoot::Pictures, {"Fish"}));
        EXPECT_EQ(record.oldSettings->choices.size(), choiceCounts[version]);
    }
    EXPECT_EQ(Written(Read<IdentifiedRecordSnapshot>(Record(5))), ToBytes(Record(6)));
    EXPECT_THROW(Read<IdentifiedRecordSnapshot>(Record(7)), UnsupportedVersionException);
}

TEST_F(GameStateSnapshotTest, ReadsTheFourLayouts) {
    for (int version = 0; version <= 16; ++version) {
        SCOPED_TRACE(version);
        const auto game = Read(Game(version, 1));
        EXPECT_EQ(game.version, version);
        EXPECT_EQ(game.kind, version < 10 ? GameKind::Simulation : GameKind::Relaxed);
        EXPECT_EQ(game.amounts, AmountSlots({AmountKind::Unit, 9}));
        EXPECT_EQ(game.clockData.lastSeenTime, 0x48d7'9100'0000'0000);
        // Before version 10 the target is spelled only inside a state of the identified record, so
        // the snapshot's own field stays empty.
        EXPECT_EQ(game.targetId, version < 10 ? "" : "Tank:2");
        EXPECT_EQ(game.listPartData.species, std::vector{BredSpecies});
        EXPECT_EQ(SummaryOf(game, run->services)->GetString(), "Tanks: 2, fish: 0, decorations: 0");
        if (version < 10) continue;

        const auto staged = Read(Game(version, 2));
        // Versions 10 to 12 still spell two tanks and a species in a staged game; they must be
        // read past and not kept.
        EXPECT_TRUE(staged.listPartData == SnapshotBundle());
        EXPECT_EQ(SummaryOf(staged, run->services)->GetString(), version < 12 ? "No stage" : "The tank");
    }
    for (char kind : {0, 1, 2}) EXPECT_EQ(Written(Read(Game(16, kind))), ToBytes(Game(16, kind)));
}

TEST_F(GameStateSnapshotTest, RefusesCutUnknownAndNewerGames) {
    for (int version : {9, 16}) {
        // Version 9 is the last without a kind byte, and 16 is the newest. Every shorter length
        // must throw, the empty input included.
        const auto whole = Game(version);
        for (std::size_t length = 0; length < whole.size(); ++length) EXPECT_ANY_THROW(Read(whole.substr(0, length))) << length;
    }
    EXPECT_THROW(Read(Game(16, 3)), DataFormatException);

    // A newer version does not throw on reading: it gives a snapshot marked as refused, which must
    // not be written back.
    const auto newer = Read(Version(17));
    EXPECT_TRUE(newer.refused);
    EXPECT_ANY_THROW(Written(newer));

    auto damaged = Read(Game(16));
    // With 15 of 16 identity bytes the snapshot can still be written and read; only building the
    // game from it fails.
    damaged.identifiedRecord.identity.pop_back();
    EXPECT_FALSE(GameState::FromSnapshot(run->services, Reread(damaged), SaveSlot::Main));
    expectedErrors = 1;
}

TEST_F(GameStateSnapshotTest, WhatIsWrittenAtALimitIsReadAndNothingBeyondIsWritten) {
    using Grow = void (*)(IdentifiedRecordSnapshot&, std::size_t);
    // The largest size of each list and how to reach it. The categories grow along with
    // levelValues, so that only the length is at fault; nameKeys grows without its texts.
    const std::pair<std::size_t, Grow> limits[]{
        {256, [](auto& record, auto size) { record.states[SavedStateId::FieldRules].resize(size); }},
        {65536, [](auto& record, auto size) { record.states[SavedStateId::Preserved].resize(size); }},
        {100 + 100 * 100, [](auto& record, auto size) { record.nameKeys.resize(size); }},
        {10, [](auto& record, auto size) { record.levelValues.resize((record.levelCategories = Bytes(size)).size()); }},
        {6, [](auto& record, auto size) { record.levelValues[0].resize(size); }}};
    for (auto [limit, grow] : limits) {
        auto game = Read(Game(16));
        grow(game.identifiedRecord, limit);
        EXPECT_EQ(Written(Reread(game)), Written(game)) << limit;
        grow(game.identifiedRecord, limit + 1);
        EXPECT_THROW(Written(game), DataFormatException) << limit;
    }
}

TEST_F(GameStateSnapshotTest, EachOldGameLoadsPlaysAndSavesAgain) {
    for (int version = 0; version <= 16; ++version) {
        SCOPED_TRACE(version);
        Put(SaveSlot{3}, Encoded(Game(version)));
        // The first pass loads the old bytes, the second what the first pass saved, which is
        // version 16. Each pass adds a fish, hence the two fish below.
        for (int formatVersion : {version, 16}) {
            run->Load(SaveSlot{3});
            auto& game = *run->game;
            EXPECT_EQ(game.FormatVersion(), formatVersion);
            EXPECT_EQ(game.GetTarget().Identity().GetText(), "Tank:2");
            EXPECT_EQ(game.GetSpeciesSet().Items()[0]->GetDisplayName(), "Spot");
            EXPECT_EQ(game.GetIdentifiedRecord().GetLevels(ParameterSetKind::Overview)[4], ParameterKind{5});
            auto tank = game.GetTarget().GetTank();
            tank->GetFish().AddUnchecked(run->NewRecord<FishModule>(*tank));
            tank->GetEquipment().SetRunning(true);
            tank->GetEquipment().AdvanceStep(TimeSpanKind::Hour);
            run->Save();
        }
        const auto saved = *run->games->Stores().LoadGame(SaveSlot{3}).value;
        EXPECT_EQ(saved.listPartData.tanks.at(1).records.fish.size(), 2u);
        EXPECT_EQ(saved.identifiedRecord.states[SavedStateId::Preserved], Bytes{'P'});
        EXPECT_EQ(saved.identifiedRecord.identity, ToBytes(GameBytes::Uuid));
        if (version < 10) continue;

        Put(SaveSlot{4}, Encoded(Game(version, 2)));
        run->Load(SaveSlot{4});
        EXPECT_EQ(run->game->GetKindPart().FindStage(StageKind::Tank)->IsStarted(), version >= 12);   // current, but saved without times
        EXPECT_TRUE(run->game->GetKindPart().SelectStage(StageKind::FirstDive, false));
        run->Save();
        run->Load(SaveSlot{4});
        EXPECT_EQ(SummaryOf(*run->game)->GetString(), "First dive");
        EXPECT_EQ(run->game->GetTankSet().Items().Count(), version < 12 ? 0 : 1);
    }
    EXPECT_TRUE(run->ui->messages.empty());
}

TEST_F(GameStateSnapshotTest, OnlyTheOverviewCanBeChanged) {
    using enum ParameterKind;
    run->Begin(GameKind::Simulation);
    auto& record = run->game->GetIdentifiedRecord();
    // These three calls must change nothing: a set other than the overview, position 6 in a row of
    // 0 to 5, and a kind of 200.
    record.SetLevel(ParameterSetKind::Plants, 0, Flow);
    record.SetLevel(ParameterSetKind::Overview, 6, Flow);
    record.SetLevel(ParameterSetKind::Overview, 0, ParameterKind{200});
    EXPECT_TRUE(record.GetLevelCategories().empty());
    record.SetLevel(ParameterSetKind::Overview, 2, Flow);
    EXPECT_EQ(record.GetLevels(ParameterSetKind::Overview), (ParameterSet{Temperature, Ph, Flow, Nitrite, Nitrate, AlgaeCoverage}));
    EXPECT_EQ(record.GetLevels(ParameterSetKind::Plants)[0], Light);
}

TEST_F(GameStateSnapshotTest, MoreThan256BredSpeciesKeepTheirNames) {
    run->Begin(GameKind::Simulation);
    // The inner loop advances position, so three tanks take 100 species each: 1 to 100, 101 to 200
    // and 201 to 300.
    for (int position = 1; position <= 300;) {
        auto tank = run->EmptyTank();
        run->game->GetTankSet().AddUnchecked(tank);
        for (int fish = 0; fish < 100; ++fish, ++position) {
            auto species = run->Bred(position);
            species->Name().SetText(TextFactory::FromPlainString(std::to_string(position)));
            tank->GetFish().AddUnchecked(run->NewRecord<FishModule>(*tank, species));
        }
    }
    run->Save();
    Restart();
    run->Load();
    EXPECT_EQ(run->Bred(300)->GetDisplayName(), "300");
}

}
