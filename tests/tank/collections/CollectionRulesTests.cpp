/*
 * Tries adding, replacing and selling on each collection of a tank, and checks how the tank's
 * origin, its service and its default contents decide the outcome. TryChanges performs the three
 * changes on one collection and returns their codes as numbers, and TryAllChanges does so for all
 * rows of ForEachCollection. The expected codes are therefore listed in the order of those rows.
 * Further tests cover capacity, notifications, picture files and removing a fish from the scene.
 */
#include "support/FakeAppServices.h"
#include "support/FakeGameStates.h"
#include "support/FakePictureServices.h"
#include "support/FakeUiService.h"
#include "support/TempFolder.h"
#include "tank/SpyTankFixture.h"
#include "tank/collections/FishByModel.h"

using namespace game;

namespace {

// Starts with a stocked tank, so there is already something to replace and to sell in each
// collection.
struct CollectionRulesTest : SpyTankFixture {
    /// Tries every change of the row's collection. Returns the codes of adding, replacing and selling.
    template <class Row> std::array<int, 3> TryChanges(const Row& row) {
        // Lists and single slots differ in their calls, so the branch is chosen at compile time by
        // the kind of row.
        auto& container = row.Of(*tank);
        auto create = [&] { return NewRecord<typename Row::Module>(*tank); };
        if constexpr (Row::IsList) {
            // The order matters: the replacement takes the first place, and is then what gets
            // sold.
            const int added = int(container.Add(create()));
            const int replaced = int(container.Replace(container.Items()[0], create()));
            return {added, replaced, int(container.Sell(container.Items()[0]))};
        } else {
            // A slot must be empty for Add to have a chance, and filled for Replace. The held
            // record is therefore taken out and put back with SetCurrent, which works even where
            // the rules refuse changes.
            auto held = container.CurrentRecord();
            container.SetCurrent({});
            const int added = int(container.Add(create()));
            container.SetCurrent(held);
            const int replaced = int(container.Replace(create()));
            return {added, replaced, int(container.Sell(container.CurrentRecord()))};
        }
    }
    using Codes = std::vector<std::array<int, 3>>;
    // Changes the tank for good where the changes are allowed, so call it once per tank.
    Codes TryAllChanges() {
        Codes codes;
        ForEachCollection([&](auto& row) { codes.push_back(TryChanges(row)); });
        return codes;
    }
    // Gives the tank defaults for ground, its coating and dressing. Without them, removing the
    // ground ends in an error, as a later test shows.
    void DefineGroundAndDressing() {
        auto material = FirstLink<GroundModule>()->GetOrCreate();
        data->contents.groundMaterials = {material, material};
        data->contents.groundCoating = FirstLink<GroundCoatingModule>()->GetOrCreate();
        data->contents.dressing = FirstLink<DressingModule>()->GetOrCreate();
    }

    Ref<ITank> tank = TankModel::Create(game, StockedConfig());
};

// The codes of a refusal, by kind of collection
constexpr std::array<int, 3> Done{0, 0, 0}, List{4, 4, 2}, Decorations{4, 3, 3}, Walls{3, 4, 4}, Slot{3, 4, 3};

TEST_F(CollectionRulesTest, AnOwnTankAllowsEverythingButRemovingASupply) {
    DefineGroundAndDressing();
    // The tenth collection differs only in its last code: adding and replacing work, selling is
    // refused with 2.
    EXPECT_EQ(TryAllChanges(), (Codes{Done, Done, Done, Done, Done, Done, Done, Done, Done, {0, 0, 2}, Done}));
    EXPECT_EQ(Errors(), 0);
}

TEST_F(CollectionRulesTest, AStrangersTankRefusesEveryChange) {
    // A second fish gives MoveDown a place to move the first one to, so its refusal below is due
    // to the origin.
    tank->GetFish().Add(NewRecord<FishModule>(*tank));
    const auto before = SaveRecords(*tank);
    // Clears what creating the tank and adding the fish have logged. What is left at the end must
    // come from the refused changes.
    TakeLog(*tank);
    tank->SetOrigin(TankOrigin::Shared);

    EXPECT_EQ(TryAllChanges(), (Codes{List, Decorations, Slot, Slot, Walls, List, List, List, List, List, Slot}));
    EXPECT_EQ(tank->GetFish().MoveDown(tank->GetFish().Items()[0]), MoveOutcome::NotApplicable);
    EXPECT_EQ(tank->GetFish().Exchange(tank->GetFish().Items()[0], NewRecord<FishModule>(*tank)), RecordChangeCode::Refused);
    auto& lamps = tank->GetLighting().GetLampList();
    EXPECT_NE(lamps.Lamps().Buy(lamps.CreateLamp()), LampModule::AddResult::Done);
    // The codes alone don't prove that nothing happened, so the saved records and the log are
    // compared too.
    EXPECT_EQ(SaveRecords(*tank), before);
    EXPECT_EQ(TakeLog(*tank), "");
}

TEST_F(CollectionRulesTest, AReadyMadeTankAllowsOnlyFishDecorationsAndDressing) {
    DefineGroundAndDressing();
    // The first three collections still allow everything. From the fourth on, the codes are those
    // of a stranger's tank.
    tank->SetOrigin(TankOrigin::ReadyMade);
    EXPECT_EQ(TryAllChanges(), (Codes{Done, Done, Done, Slot, Walls, List, List, List, List, List, Slot}));
}

TEST_F(CollectionRulesTest, DevicesFillTheirLists) {
    std::vector<int> counts;
    ForEachCollection([&]<class Row>(const Row& row) {
        if constexpr (Row::IsList) {
            // Seven purchases on top of the one stocked record make 8 if nothing stops them.
            // Smaller counts, such as 3 and 5, are the limits of those lists.
            for (int i = 1; i < 8; ++i) row.Of(*tank).Buy(NewRecord<typename Row::Module>(*tank));
            counts.push_back(row.Of(*tank).Items().Count());
        }
    });
    EXPECT_EQ(counts, (std::vector{8, 8, 8, 3, 5, 5, 5, 5}));
}

TEST_F(CollectionRulesTest, TheServiceDecidesOnAdditionsAndIsNotifiedOfChanges) {
    auto& fish = tank->GetFish();
    auto added = NewRecord<FishModule>(*tank);
    // Passing the tank as context makes the spy log "fish placed;" instead of "fish added;".
    fish.Buy(added, tank);
    // Replaces the stocked fish, which comes first. The bought one stays in the list and is sold
    // next.
    fish.Replace(fish.Items()[0], NewRecord<FishModule>(*tank));
    fish.Sell(added);
    auto room = tank->GetRoomSlot().CurrentRecord();
    tank->GetRoomSlot().Remove(room);
    tank->GetRoomSlot().Add(room);
    EXPECT_EQ(TakeLog(*tank), "ready;fish placed;fish replaced;fish removed;room to none;none to room;");

    // The same fish was accepted before, so only the service's verdict can turn it down now. The
    // count stays at 1, the replacement.
    ServiceOf(*tank).fishVerdict = SetCodes::AddCode::Discouraged;
    EXPECT_EQ(fish.Buy(added), SetCodes::AddResult::Discouraged);
    EXPECT_EQ(fish.Items().Count(), 1);
}

TEST_F(CollectionRulesTest, RemovingGroundOrDressingPutsTheDefaultInItsPlace) {
    auto& slot = tank->GetGroundSlot();
    auto ground = slot.CurrentRecord();
    // A tank can't be without ground: with nothing to put in its place, the removal fails and the
    // old ground stays.
    EXPECT_EQ(slot.Remove(ground), SlotCodes::RemoveCode::Error) << "without a default";
    EXPECT_EQ(slot.CurrentRecord(), ground);

    DefineGroundAndDressing();
    EXPECT_EQ(slot.Remove(ground), SlotCodes::RemoveCode::Ok);
    EXPECT_NE(slot.CurrentRecord(), ground);
    // The default ground arrives with its coating already in place.
    EXPECT_TRUE(slot.CurrentRecord()->GetGroundCoatingSlot().HasCurrent());

    auto dressing = tank->GetDressingSlot().CurrentRecord();
    EXPECT_EQ(tank->GetDressingSlot().Remove(dressing), SlotCodes::RemoveCode::Ok);
    EXPECT_NE(tank->GetDressingSlot().CurrentRecord()->GetIdentity(), dressing->GetIdentity());
}

TEST_F(CollectionRulesTest, AWallsPictureIsDeletedWithTheWallOrItsTank) {
    // The pictures are written below this folder, which lets the test count them as files.
    const TempFolder folder;
    services.Register<IAppServices>(New<FakeAppServices>(folder.path));
    services.Register<ICaptureService>(New<FakeCapture>());
    services.Register<IGameStateService>(New<FakeGameStates>());
    auto& walls = tank->GetWallBackgrounds();
    // Only walls of the picture kind have a slot to capture into, so the first link of any kind
    // won't do.
    auto link = FirstLink<WallBackgroundModule>([](auto& wall) { return wall.kind == WallBackgroundKind::Picture; });
    auto addPicture = [&] {
        auto wall = New<WallBackground>(game, WallBackgroundSeed::Of(link, 0, MountClass{}));
        // The file is written before the wall joins the tank. A failed capture throws here and
        // doesn't show up later as a wrong count.
        wall->PictureSlot()->CaptureAndSave({}, {0, 0, 4, 4}).ThrowIfFailed();
        walls.Add(wall);
        return wall;
    };
    // Searches subfolders as well and skips the folders themselves, so the count doesn't depend on
    // how the pictures are arranged.
    auto countFiles = [&] {
        std::filesystem::recursive_directory_iterator files(folder.path);
        return std::count_if(begin(files), end(files), [](auto& file) { return file.is_regular_file(); });
    };
    auto removed = addPicture(), replaced = addPicture(), kept = addPicture();
    ASSERT_EQ(countFiles(), 3);

    walls.Remove(removed);
    EXPECT_EQ(countFiles(), 2);
    walls.Replace(replaced, NewRecord<WallBackgroundModule>(*tank));
    // Releasing with Keep leaves the picture of the remaining wall. The one file fewer belonged to
    // the replaced wall.
    tank->Release(ReleaseMode::Keep);
    EXPECT_EQ(countFiles(), 1);
    // Only Drop deletes the pictures of walls that are still in the tank.
    tank->Release(ReleaseMode::Drop);
    EXPECT_EQ(countFiles(), 0);
}

// Notes the fish whose removal is reported to the user interface.
struct Screens final : FakeUiService {
    void OnFishRemoved(ITank&, Fish& fish) override { removed.push_back(&fish); }
    std::vector<Fish*> removed;
};

TEST_F(CollectionRulesTest, TheSceneRemovesAFishByItsService) {
    using enum SetCodes::RemoveCode;
    auto screens = New<Screens>();
    services.Register<IUiService>(screens);
    auto fish = NewRecord<FishModule>(*tank);
    // The fish exists but isn't in the tank yet, and both functions have to tell that apart from a
    // refusal.
    EXPECT_EQ(CheckFishRemovalByModel(*tank, fish->GetService()), NotFound);
    EXPECT_EQ(RemoveFishByModel(*tank, fish->GetService()), NotFound);

    tank->GetFish().Add(fish);
    // Now the fish is found, but the origin forbids the change.
    tank->SetOrigin(TankOrigin::Shared);
    EXPECT_EQ(CheckFishRemovalByModel(*tank, fish->GetService()), Refused);
    EXPECT_EQ(RemoveFishByModel(*tank, fish->GetService()), Refused);

    tank->SetOrigin(TankOrigin::Created);
    EXPECT_EQ(RemoveFishByModel(*tank, fish->GetService()), Ok);
    EXPECT_FALSE(tank->GetFish().Items().Contains(fish));
    // Exactly one report: the attempts that failed must not reach the user interface.
    EXPECT_EQ(screens->removed, std::vector{fish.Get()});
}

}
