/*
 * Checks how games are saved to slots and loaded again, against files that the tests write, damage
 * and compare. Restart begins a new run over the same files, so what is loaded after it comes from
 * the disk. A failure can show in three places that are checked apart: messages to the player,
 * logged errors, and a file set aside as Game.kept1. Saves that are not forced need a pause of a
 * second after the last success, which is why some tests first run four frames of 0.3 s.
 */
#include "core/texts/PlainText.h"
#include "core/values/SeededRandom.h"
#include "modules/fish/SpeciesCrossing.h"
#include "modules/fish/SpeciesSet.h"
#include "persistence/FullDisk.h"
#include "state/collections/ListPart.h"
#include "state/progress/GameProgress.h"
#include "state/slots/SlotFixture.h"
#include "state/stages/StatePart.h"
#include "tank/TankOrRecordTarget.h"
#include "text/language/TimestampText.h"

using namespace game;
using namespace GameBytes;

namespace {

const std::string LoadFailed = "Your game couldn’t be loaded.";
constexpr SaveSlot Slot{2};

struct GameStateServiceTest : SlotFixture {
    GameStateSnapshot Saved(SaveSlot slot = Slot) { return run->games->Stores().LoadGame(slot).value.value(); }
    /// Returns the saved game's bytes, apart from its clock and its save count.
    Bytes SavedBytes() {
        auto saved = Saved();
        // A save changes these two by itself, so they would make equal games look different.
        saved.clockData = {};
        saved.identifiedRecord.saveCount = 0;
        return WriteToBytes(run->services, saved);
    }
    void RunFrame(float seconds) {
        // The order lets the handlers see the new time, and runs what they have queued within the
        // same frame.
        world.RunFrame(seconds);
        run->app->FrameHandlers().Raise();
        run->scheduler->RunAll();
    }

    /// Does one of the things that players do. The game may refuse it.
    void PlayOneStep(SeededRandom& random) {
        auto& game = *run->game;
        auto& tanks = game.GetTankSet();
        // Keeps the count above zero for the draw of a tank below.
        if (tanks.Items().Count() == 0) run->AddStockedTank();
        // Tank, name and species are drawn before the choice, whether or not the step uses them,
        // so the draws do not depend on which action comes up.
        const auto tank = tanks.Items()[random.Next(tanks.Items().Count())];
        const auto name = TextFactory::FromPlainString("Né " + std::to_string(random.Next(1000)));
        const auto catalogue = run->Links().List<FishModule>({.scope = CatalogueScope::Complete});
        const auto species = catalogue[random.Next(int(catalogue.size()))];
        // The draw gives 0 to 8, and the 8 goes to the signal under default.
        switch (random.Next(9)) {
            case 0: tanks.Buy(TankModel::Create(&game, run->StockedConfig())); break;
            case 1: tank->GetFish().Buy(run->NewRecord<FishModule>(*tank, species)); break;
            case 2: tank->GetDecorations().Buy(run->NewRecord<DecorationModule>(*tank)); break;
            case 3: tank->Name().TrySetText(name); break;
            case 4: Breed(*tank, species, name); break;
            case 5: game.SetTarget(TargetRef::ForTank(tank), TargetNotice::Announce); break;
            case 6: tank->GetEquipment().AdvanceAsync(TimeSpanKind::Day); break;
            case 7: game.GetKindPart().SelectStage(StageKind(random.Next(4)), false); break;
            default: run->games->Signal(random.Next(100));
        }
        RunFrame(0.3f);
    }
    void Breed(ITank& tank, const Ref<SpeciesLink>& species, const Text& name) {
        auto other = GetFishLink(*run->game, {FishModule::Source, "12"});
        auto bred = As<BredSpeciesLink>(SpeciesCrossing(run->game, species).TryCross(*other).species);
        // As gives null when the crossing yields no bred species, and the step then does nothing.
        if (!bred) return;
        bred->Name().TrySetText(name);
        // The breed joins the game before a fish of it is bought, so that a save holds both.
        run->game->GetSpeciesSet().Add(bred);
        run->game->GetTally().OnFishBred(*bred);
        tank.GetFish().Buy(run->NewRecord<FishModule>(tank, bred));
    }
};

TEST_F(GameStateServiceTest, APlayedGameIsSavedLoadedAndSavedToTheSameBytes) {
    int bredSpecies = 0;
    for (auto kind : AllGameKinds) {
        for (int seed : {1, 2, 3}) {
            SCOPED_TRACE(testing::Message() << "kind " << int(kind) << ", seed " << seed);
            SeededRandom random(seed);
            run->Begin(kind, Slot);
            for (int step = 0; step < 50; ++step) PlayOneStep(random);
            // Counted so that the check at the end fails if the random steps never made a breed,
            // because the comparison would then have left breeds out.
            if (kind == GameKind::Simulation) bredSpecies += run->game->GetSpeciesSet().Items().Count();
            run->game->GetIdentifiedRecord().GetProgress().OnSignal();   // the milestones that the next tick would find
            run->Save();
            const auto before = SavedBytes();

            Restart();
            run->Load(Slot);
            // The tanks are still unloaded, so the next save also shows that data which the game
            // has not built yet is carried over unchanged.
            EXPECT_FALSE(run->game->TanksLoaded());
            run->Save();
            EXPECT_TRUE(SavedBytes() == before);
            // Nothing was lost in loading, so no file may be set aside.
            EXPECT_FALSE(exists(FileOf(Slot, "Game.kept1")));
        }
    }
    EXPECT_GT(bredSpecies, 0);
}

TEST_F(GameStateServiceTest, ThePlayerHearsOnceOfAnUnknownGroundAndBreed) {
    run->Begin(GameKind::Relaxed, Slot);
    run->AddStockedTank();
    run->Save();
    auto saved = Saved();
    for (auto& tank : saved.listPartData.tanks) tank.records.ground.value().materials[0] = {IdentityKind::GroundMaterial, "gone"};
    saved.listPartData.species = {"BredSpecies:Species:1/Species:gone/0"};
    ASSERT_TRUE(run->games->Stores().SaveGame(Slot, saved).outcome);

    Restart();
    // The messages are not cleared between the loads. The first load leaves out or replaces what
    // it does not know, and the save writes the result, so the second load adds no message.
    for (int load = 0; load < 2; ++load) {
        run->Load(Slot);
        EXPECT_THAT(
            run->ui->messages,
            testing::ElementsAre("The ground of a tank couldn’t be restored. The tank has a new one now.",
                                 "This version of the game doesn’t know some of the species. Their fish and breeds were left out."));
        for (auto& tank : run->game->GetTankSet().Items()) EXPECT_TRUE(tank->GetGroundSlot().HasCurrent());
        run->Save();
    }
    EXPECT_TRUE(exists(FileOf(Slot, "Game.kept1"))) << "a version that knows the breed can still load it";
    // The log gets one error for each tank and one for the breed, while the player gets a single
    // message about the grounds.
    expectedErrors = int(saved.listPartData.tanks.size()) + 1;
}

TEST_F(GameStateServiceTest, WhatCantBeLoadedWholeIsSetAsideBeforeTheNextSave) {
    auto replaced = [&](const std::string& from, const std::string& to) {
        auto game = Game(16);
        // If the text is not found, rfind gives npos and replace throws, so a case cannot run on
        // an unchanged game by mistake.
        return Encoded(game.replace(game.rfind(from), from.size(), to));
    };
    auto withStates = [&](const std::string& options, const std::string& upgrades) {
        // The three arrays are searched for together, since an empty one alone could match
        // elsewhere.
        return replaced(Array("I") + Array("") + Array("\0"s), Array("I") + Array(options) + Array(upgrades));
    };
    // Strings in the file carry their length in front, written here in octal. TankModel:2 has 11
    // characters, hence \13, and TankModel:999 has 13, hence \15. A changed text with the old
    // length would test a broken string and not an unknown model.
    const struct {
        Bytes file;
        std::vector<std::string> messages;
        int errors = 0;
        bool isNewGame = true;
    } cases[]{{ToBytes("garbage"), {LoadFailed}},
              {Encoded(Version(17) + "future"), {"This game was saved by a newer version and can’t be loaded."}},
              {Encoded(Game(16, 2) + "\3"), {"This game was saved by a newer version and can’t be loaded."}},   // goals of the stages
              {replaced(Array(GameBytes::Uuid), Array("short")), {LoadFailed}, 1},
              {replaced("\13TankModel:2", "\15TankModel:999"), {}, 1, false},
              {withStates("", "\1\x63\0\1\0"s), {}, 0, false},   // an unknown upgrade
              {withStates("", "\1\0"s), {}, 1, false},           // upgrades that are cut short
              {withStates("\0"s + Int(1) + String("Option:Future"), ""), {}, 0, false},
              {withStates("\0"s + Int(1), ""), {}, 1, false}};   // options that are cut short
    // Each case takes a slot of its own, so the files of an earlier one cannot interfere. There
    // must be at least as many slots as cases.
    auto slot = AllSaveSlots.begin();
    for (auto& [file, messages, errors, isNewGame] : cases) {
        SCOPED_TRACE(int(*slot));
        Put(*slot, file);
        run->Load(*slot);
        expectedErrors = errors;
        EXPECT_EQ(run->ui->messages, messages);
        // A new game has its tanks at once, a loaded one does not have them yet.
        EXPECT_EQ(run->game->TanksLoaded(), isNewGame);
        auto& tanks = run->game->GetTankSet().Items();
        EXPECT_EQ(run->game->GetTarget().GetTank(), tanks[tanks.Count() - 1]);   // the second tank, or the default if that is gone

        // Saves repeatedly, because the file must be set aside once and then neither be
        // overwritten nor pushed on to kept2 by later saves.
        for (int save = 0; save < 4; ++save) run->Save();
        EXPECT_EQ(Saved(*slot).identifiedRecord.identity, run->game->GetIdentifiedRecord().GetIdentity().ToBytes());
        EXPECT_EQ(Contents(FileOf(*slot, "Game.kept1")), file);
        // This also moves on to the next slot, so further checks of the current one belong above
        // it.
        EXPECT_FALSE(exists(FileOf(*slot++, "Game.kept2")));
        Restart();
    }
}

TEST_F(GameStateServiceTest, ThePlayerIsToldFromWhenAnOlderCopyIs) {
    run->Begin(GameKind::Simulation, Slot);
    run->Save();
    // Taken between the two saves. The second save turns the first into the backup, and the
    // message has to give the time of that backup.
    const auto saved = ToDisplayText(run->game->GetClock().LastSeenTime(), run->services);
    run->Save();
    Put(Slot, ToBytes("garbage"));
    Restart();
    run->Load(Slot);
    EXPECT_EQ(run->ui->messages, std::vector{"Your latest save couldn’t be read. This is your game as it was on " + saved + "."});
}

TEST_F(GameStateServiceTest, AFullDiskIsReportedAndLeavesTheOldSaveWhole) {
    run->Begin(GameKind::Simulation, Slot);
    run->Save();
    const auto before = Contents(FileOf(Slot));
    run->AddStockedTank();
    // Lets 1.2 s go by, past the pause after the first save, or the saves below would not be tried
    // at all.
    world.RunFrames(4, 0.3f);
    {
        // Until the block ends, the disk has room for half a save. Both attempts fail and are
        // logged, but the player is told once.
        FullDisk full(before.size() / 2);
        for (int save = 0; save < 2; ++save) run->games->Save(SaveUrgency::Routine);
    }
    expectedErrors = 2;
    EXPECT_EQ(run->ui->messages, std::vector<std::string>{"Your game couldn’t be saved. The disk is full. Make some room and try again."});
    EXPECT_EQ(Contents(FileOf(Slot)), before);

    run->games->Save(SaveUrgency::Routine);   // the failure was neither counted nor did it start the pause between saves
    EXPECT_EQ(Saved().identifiedRecord.saveCount, 2);
}

/// The player plays on while another thread writes, and learns of a failure all the same.
TEST_F(GameStateServiceTest, ABackgroundSaveIsWaitedForByEveryLaterAccess) {
    run->Begin(GameKind::Simulation, Slot);
    run->AddStockedTank();
    run->games->Save(SaveUrgency::Background);
    EXPECT_EQ(Saved().listPartData.tanks.size(), std::size_t(run->game->GetTankSet().Items().Count()));
    run->games->Save(SaveUrgency::Background);   // counts the first, and comes too soon after it
    // This count is one ahead of the file: the first save stores 1 and leaves 2 for the next.
    EXPECT_EQ(run->game->GetIdentifiedRecord().GetSaveCount(), 2);

    world.RunFrames(4, 0.3f);
    const auto before = Contents(FileOf(Slot));
    {
        FullDisk full(before.size() / 2);
        run->games->Save(SaveUrgency::Background);
        // Loading waits for the writing thread, and must do so inside the block. If the block
        // ended first, the disk would have room again and the save might succeed. The 1 is the
        // count of the earlier save, which is still whole.
        EXPECT_EQ(run->games->Stores().LoadGame(Slot).value->identifiedRecord.saveCount, 1);
    }
    // No time passes, but the frame is needed to bring the failure from the other thread to the
    // player.
    RunFrame(0);
    expectedErrors = 1;
    EXPECT_EQ(run->ui->messages, std::vector<std::string>{"Your game couldn’t be saved. The disk is full. Make some room and try again."});
    EXPECT_EQ(Contents(FileOf(Slot)), before);

    run->games->Save(SaveUrgency::Background);
    run->games->Save(SaveUrgency::Forced);   // the newest state is written last
    EXPECT_EQ(Saved().identifiedRecord.saveCount, 3);
}

TEST_F(GameStateServiceTest, ASaveCutShortAtAnyByteLeavesTheSlotAsBefore) {
    Put(Slot, Encoded(Game(16)));
    run->Load(Slot);
    // Makes the new save differ from the stored one, or a partial overwrite could go unseen.
    run->game->AddOneUnit();
    const auto before = SavedBytes();
    const auto next = run->game->CreateSnapshot();
    const auto file = Serializer(run->services, StreamMode::CompressedEnciphered).SerializeToBytes(next).Value();
    // Tries each length short of the whole file, from no byte at all to a single one missing. With
    // all the bytes the save would succeed, so the loop stops before that.
    for (std::size_t length = 0; length < file.size(); ++length) {
        bool isSaved = false;
        {
            FullDisk full(length);
            isSaved = run->games->Stores().SaveGame(Slot, next).outcome.Succeeded();
        }
        ASSERT_FALSE(isSaved) << length;
        ASSERT_TRUE(SavedBytes() == before) << length;
    }

    // A file that is cut all the same gives way to its backup, and is kept.
    run->Save();
    const Bytes cut(file.begin(), file.end() - 1);
    Put(Slot, cut);
    run->Load(Slot);
    // The 9 is the amount in the backup, from before AddOneUnit.
    EXPECT_EQ(run->game->GetAmounts(), AmountSlots({AmountKind::Unit, 9}));
    run->Save();
    EXPECT_EQ(Contents(FileOf(Slot, "Game.kept1")), cut);
}

TEST_F(GameStateServiceTest, SavesInTheGamesOwnSlotAndAtMostOnceASecondUnlessForced) {
    // No game has begun yet, so there is nothing to save and no file may appear.
    run->Save();
    EXPECT_FALSE(exists(FileOf(SaveSlot::Main)));
    run->Begin(GameKind::Relaxed, Slot);
    // The setting now names another slot, but the running game keeps the one it began in.
    run->games->Settings().slot = SaveSlot{5};
    EXPECT_EQ(run->games->CurrentSlot(), Slot);

    auto& record = run->game->GetIdentifiedRecord();
    run->games->SaveOnQuit();
    run->games->SaveOnQuit();
    run->games->SaveIfSet(false);
    // A count of 2 stands for one written save. The second SaveOnQuit and SaveIfSet(false) come
    // within the same second and are dropped, while SaveIfSet(true) writes regardless.
    EXPECT_EQ(record.GetSaveCount(), 2);
    run->games->SaveIfSet(true);
    EXPECT_EQ(record.GetSaveCount(), 3);
    for (int frame = 0; frame < 4; ++frame) RunFrame(0.3f);
    run->games->SaveOnQuit();
    EXPECT_EQ(Saved().identifiedRecord.saveCount, 3);
    EXPECT_FALSE(exists(FileOf(SaveSlot{5})));
}

TEST_F(GameStateServiceTest, AStateThatFailsStopsNeitherLoadingNorSaving) {
    // Fails both ways: restoring throws, and the export of 65537 bytes, one more than 65536, is
    // refused. That makes the two errors expected below, one from loading and one from saving.
    struct Broken final : Shared, ISavedStateOf<SavedStateId::Ui> {
        Bytes ExportState() const override { return Bytes(65537); }
        void RestoreState(const Bytes&) override { throw UnsupportedVersionException(); }
    };
    run->services.Register<ISavedStateOf<SavedStateId::Ui>>(New<Broken>());
    Put(Slot, Encoded(Game(16)));
    run->Load(Slot);
    run->Save();
    expectedErrors = 2;
    EXPECT_TRUE(exists(FileOf(Slot, "Game.kept1")));
    EXPECT_EQ(run->game->GetIdentifiedRecord().GetSaveCount(), 8);
    // After the failed export, the save keeps the bytes that came with the loaded file.
    EXPECT_EQ(Saved().identifiedRecord.states[SavedStateId::Ui], Bytes{'U'});
}

TEST_F(GameStateServiceTest, ItsSavedStateChoosesTheTarget) {
    // The fourth state names a tank that the game does not have, and falls back to the first
    // without an error. The last announces seven characters but holds four, which is logged.
    const std::tuple<std::string, std::string, int> cases[]{
        {"", "Tank:1", 0}, {"\1", "Tank:2", 0}, {"\2", "Tank:1", 0}, {"\0"s + String("Tank:9"), "Tank:1", 0}, {"\0\7Tank"s, "Tank:1", 1}};
    Put(Slot, Encoded(Game(16)));
    for (auto& [state, target, errors] : cases) {
        // Loaded afresh for each state, so that the target left by the previous one cannot satisfy
        // the check.
        run->Load(Slot);
        run->games->RestoreState(ToBytes(state));
        EXPECT_EQ(run->game->GetTarget().Identity().GetText(), target);
        EXPECT_EQ(run->Errors(), expectedErrors += errors);
    }
}

TEST_F(GameStateServiceTest, OnlyANewRelaxedGameGreets) {
    for (auto kind : AllGameKinds) {
        run->games->Settings().mode = kind;
        run->Load();
        RunFrame(1);
        // The exchange empties the list, so that a greeting is not counted again for the next
        // kind.
        EXPECT_EQ(std::exchange(run->ui->messages, {}).size(), kind == GameKind::Relaxed ? 1u : 0u);
    }
}

TEST_F(GameStateServiceTest, FramesAdvanceOnlyTheTargetAndAReplacedGameIsFreed) {
    run->Begin(GameKind::Simulation);
    auto watched = run->AddStockedTank(), other = run->AddStockedTank();
    for (auto& tank : {watched, other}) tank->GetEquipment().Timer() = {0.5, TimeSpanKind::Day};
    run->game->SetTarget(TargetRef::ForTank(watched), TargetNotice::Announce);
    // The frames add up to 1.5 s, in which the target moves on by two days of 86400 s. The other
    // tank has the same timer and stays at 0.
    for (int frame = 0; frame < 5; ++frame) RunFrame(0.3f);
    EXPECT_EQ(watched->Now(), BigInteger(2 * 86400));
    EXPECT_EQ(other->Now(), BigInteger(0));

    const WeakRef<GameState> oldGame = run->game;
    // The test has to give up its own references to both tanks, as they would keep the tanks alive
    // after the game is replaced.
    const WeakRef<ITank> oldTank = std::exchange(watched, {});
    other = {};
    run->Load();
    EXPECT_FALSE(oldGame.Lock());
    EXPECT_FALSE(oldTank.Lock());

    auto countHandlers = [&] {
        int count = 0;
        run->app->FrameHandlers().ForEach([&](auto&) { ++count; });
        return count;
    };
    const auto handlers = countHandlers();
    run->games->Dispose();
    // Disposing takes away one frame handler, the service's own, and leaves the others in place.
    EXPECT_EQ(countHandlers(), handlers - 1);
    dynamic_cast<ObservableValue<bool>&>(run->app->HasFocus()).Set(false);
    EXPECT_FALSE(run->game->GetClock().MarkTime());
}

TEST_F(GameStateServiceTest, APickedGameTakesThePlaceOfTheRunningOne) {
    struct Ui final : FakeUiService {
        // Keeps the handler, so that the test can answer when it likes: first with a refusal,
        // which leaves the running game alone, and then with a game.
        void FetchSupportGameState(IGameStateService::PickedHandler done) override { answer = std::move(done); }
        IGameStateService::PickedHandler answer;
    };
    auto ui = New<Ui>();
    run->services.Register<IUiService>(ui);
    run->Begin(GameKind::Staged, Slot);
    run->Save();
    const auto replaced = Contents(FileOf(Slot));
    std::vector<bool> answers;
    run->games->LoadFromPicker([&](auto& picked) { answers.push_back(picked.HasValue()); });
    ui->answer(Outcome::FromMessage("Declined", 2));
    EXPECT_EQ(run->game->Kind(), GameKind::Staged);

    const auto sent = ReadFromBytes<GameStateSnapshot>(run->services, ToBytes(Game(12)), 0);
    ui->answer(Ref<IGameState>(GameState::FromSnapshot(run->services, sent, Slot)));
    EXPECT_EQ(run->Bred(5)->GetDisplayName(), "Spot");
    EXPECT_EQ(answers, (std::vector{false, true}));
    run->Save();
    // The first save of the picked game sets aside the file of the one it replaced.
    EXPECT_EQ(Contents(FileOf(Slot, "Game.kept1")), replaced);
}

TEST_F(GameStateServiceTest, TheProxyDropsRepeatedTargetsAndFindsDecorations) {
    struct Api final : DefinitionRegistry {
        void SetCurrentTarget(const TankOrRecordTarget& target) override { targets.push_back(target.Identity()); }
        std::vector<TypedValue> targets;
    };
    auto api = New<Api>();
    run->services.Register<IGameApi>(api);
    run->Begin(GameKind::Simulation);
    GameApiProxy proxy(run->services);
    const TankOrRecordTarget none, first = TankOrRecordTarget::OfTank(run->EmptyTank()), second = first.OfTank(run->EmptyTank());
    // Repeats are judged against the last target alone. The final none therefore gets through
    // although none was sent before, and six calls leave four.
    for (auto& target : {none, none, first, first, second, none}) proxy.SetCurrentTarget(target);
    EXPECT_EQ(api->targets, (std::vector{none.Identity(), first.Identity(), second.Identity(), none.Identity()}));

    const auto model = run->FirstLink<DecorationModule>();
    auto& groups = run->game->GetListPart().Groups();
    // The group has no records, and must be found by its identity all the same.
    groups.LoadSnapshots(run->game, std::array{DecorationGroupSnapshot{.name = "Reef", .records = {}}});
    EXPECT_EQ(proxy.FindByIdentity(model->GetIdentity()), model);
    EXPECT_EQ(proxy.FindByIdentity(groups.Items()[0]->GetIdentity()).Get(), groups.Items()[0].Get());
    EXPECT_FALSE(proxy.FindByIdentity({IdentityKind::Species, "1"}));
}

}
